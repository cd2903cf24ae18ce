// Gathers all light that lies over the picture like a veil: glare, halos around lamps, dirt on the lens and light
// shafts. All of it is blurred, so it is drawn small, and PictureFinish only adds the result.
@keywords GLARE SHAFTS
@property texture _MainTex black
@property texture _Beams black
@property texture _LensDirt black
@property float _GlareStrength 0
@property float _HaloStrength 0
@property float _DirtStrength 0
@property vector _UwFogTopColor 0.5 0.85 0.9 1   // light shafts have the colour of the water above
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy;
  vec3 through = vec3(1.0);   // the share of darkness that each light leaves
#ifdef SHAFTS
  vec3 beam = _UwFogTopColor.rgb / max(max(_UwFogTopColor.r, _UwFogTopColor.g), max(_UwFogTopColor.b, 0.01));
  through /= 1.0 + mix(beam, vec3(0.9), 0.3) * texture(_Beams, uv).r;
#endif
#ifdef GLARE
  vec4 glare = texture(_MainTex, uv);
  vec3 g = glare.rgb;
  through *= (1.0 - _GlareStrength * g) * (1.0 - min(_HaloStrength * glare.a, 0.6) * vec3(1.0, 0.97, 0.9));
  through *= 1.0 - g * g * texture(_LensDirt, uv).r * _DirtStrength * 0.3;
#endif
  Result = vec4(sqrt(1.0 - through), 1.0);   // the root has finer steps in the dark
}
