// Walls and furniture of the room, with precalculated light. Hides what is between camera and tank.
@keywords ADVANCEDNEARCLIP
@property texture _MainTex white
@property texture _BumpMap flat
@property texture _LightMap white
@property vector _LightMapPlace 1 1 0 0
@property vector _ColorCorrect 0.7 1 0.9 0     // y: brightness, z: saturation
@property vector _BacksideColor 0.5 0.5 0.5 1
// Distances from the camera in cm: invisible up to x, fully visible from y.
@property vector _DissolveDist 0 0 0 0
@pass Main cull off
@fragment
void main() {
  Point p = TakePoint();
  float away = distance(p.World, CameraPosition.xyz);
#ifdef ADVANCEDNEARCLIP
  if (away < 0.75 * length(CameraPosition.xyz)) discard;
#endif
  float grain = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584))));
  if (_DissolveDist.y > 0.0 && smoothstep(_DissolveDist.x, _DissolveDist.y, away) < grain) discard;
  vec3 light = texture(_LightMap, p.Uv1.xy * _LightMapPlace.xy + _LightMapPlace.zw).rgb;
  vec3 color = texture(_MainTex, p.Uv0.xy).rgb * light * _ColorCorrect.y;
  color = mix(vec3(dot(color, vec3(0.30, 0.59, 0.11))), color, _ColorCorrect.z);
  Result = vec4(p.Front ? color : color * _BacksideColor.rgb, 1.0);
}
