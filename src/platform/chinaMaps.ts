/**
 * Turns satellite positions into those of Chinese maps. The shift is first worked out in metres
 * north and east, from the distance in degrees to 105° east and 35° north, and then turned into
 * degrees at that latitude.
 */
interface Position {
  longitude: number
  latitude: number
}

/** The ellipsoid on which the shift is defined. */
const radius = 6_378_245
/**
 * Already squared, so the formulas below use it as it is.
 */
const eccentricity = 0.006693421622965943

const { PI, abs, cos, sin, sqrt } = Math

/**
 * Adds up sine waves, each scaled by 2/3; a length of 1/6 makes three full waves per degree.
 */
const waves = (...parts: [height: number, position: number, length: number][]) =>
  parts.reduce((sum, [height, position, length]) => sum + (height * sin((position / length) * PI) * 2) / 3, 0)

/** Maps in China are shifted by up to some hundred metres against the satellites' positions. */
export function toGcj02({ longitude, latitude }: Position): Position {
  const isInChina = longitude > 72.004 && longitude < 137.8347 && latitude > 0.8293 && latitude < 55.8271
  if (!isInChina) return { longitude, latitude }

  const east = longitude - 105
  const north = latitude - 35
  const angle = (latitude * PI) / 180
  const curve = 1 - eccentricity * sin(angle) ** 2
  const ripples = waves([20, east, 1 / 6], [20, east, 1 / 2])
  const shiftNorth =
    -100 +
    2 * east +
    3 * north +
    0.2 * north ** 2 +
    0.1 * east * north +
    0.2 * sqrt(abs(east)) +
    ripples +
    waves([20, north, 1], [40, north, 3], [160, north, 12], [320, north, 30])
  const shiftEast =
    300 +
    east +
    2 * north +
    0.1 * east ** 2 +
    0.1 * east * north +
    0.1 * sqrt(abs(east)) +
    ripples +
    waves([20, east, 1], [40, east, 3], [150, east, 12], [300, east, 30])
  // The ellipsoid's radii of curvature along the meridian and along the parallel; the latter
  // shrinks with the cosine towards the poles.
  const metresNorth = (radius * (1 - eccentricity)) / curve ** 1.5
  const metresEast = (radius / sqrt(curve)) * cos(angle)
  return {
    latitude: latitude + (shiftNorth * 180) / (metresNorth * PI),
    longitude: longitude + (shiftEast * 180) / (metresEast * PI),
  }
}
