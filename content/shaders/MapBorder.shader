// The border of a habitat: shimmering lines that are only visible from nearby.
@property vector _Color 0.55 0.9 1 0.5
@property float _Near 50              // cm from which it is visible
@property vector _MyTime 0 0 0 0
@queue 2900
@pass Main cull off blend 5 10 depth read
@fragment
void main() {
  vec3 world = TakePoint().World;
  vec2 at = vec2(world.x + world.z, world.y) / 12.0;
  at.x += 0.15 * sin(at.y * 1.3 + _MyTime.y);
  vec2 line = abs(fract(at) - 0.5) * 2.0;
  float grid = smoothstep(0.88, 1.0, max(line.x, line.y)), near = 1.0 - smoothstep(0.0, _Near * 1.6, distance(world, CameraPosition.xyz));
  Result = vec4(_Color.rgb, _Color.a * near * (0.12 + 0.88 * grid));
}
