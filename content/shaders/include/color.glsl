// Converts a colour to hue, saturation and value, each from 0 to 1.
vec3 ToHsv(vec3 c) {
  float high = max(c.r, max(c.g, c.b)), low = min(c.r, min(c.g, c.b)), range = high - low;
  float hue = range <= 0.0 ? 0.0
            : high == c.r ? (c.g - c.b) / range
            : high == c.g ? (c.b - c.r) / range + 2.0
            : (c.r - c.g) / range + 4.0;
  return vec3(fract(hue / 6.0), high > 0.0 ? range / high : 0.0, high);
}

vec3 FromHsv(vec3 hsv) {
  vec3 tint = clamp(abs(fract(hsv.x + vec3(1.0, 2.0 / 3.0, 1.0 / 3.0)) * 6.0 - 3.0) - 1.0, 0.0, 1.0);
  return hsv.z * mix(vec3(1.0), tint, hsv.y);
}
