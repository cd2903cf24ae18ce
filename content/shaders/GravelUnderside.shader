// The ground seen from below, through the bottom pane: flat grains, lit weakly from the sides.
@include light
@pass Main
@fragment
void main() {
  Point p = TakePoint();
  vec2 at = p.World.xz / 0.3, cell = floor(at);   // size of a grain in cm
  float away = 2.0, tone = 0.5;
  for (int i = 0; i < 9; ++i) {
    vec2 other = cell + vec2(i % 3 - 1, i / 3 - 1);
    vec2 chance = fract(sin(vec2(dot(other, vec2(127.1, 311.7)), dot(other, vec2(269.5, 183.3)))) * 43758.5);
    float to = distance(at, other + chance);
    if (to < away) away = to, tone = chance.x;
  }
  // Fades out with the distance, as small grains would flicker.
  float seen = 1.0 - smoothstep(0.3, 1.0, length(fwidth(at)));
  vec2 inside = min(p.World.xz - _BorderMin.xz, _BorderMax.xz - p.World.xz);
  float light = 0.75 + 0.7 * exp(-0.2 * max(min(inside.x, inside.y), 0.0));
  vec3 color = vec3(0.23, 0.20, 0.16) * mix(0.8, 0.75 + 0.5 * tone - 0.5 * away * away, seen) * light;
  Result = vec4(color * Moonlit(AmbientLight.rgb), 1.0);
}
