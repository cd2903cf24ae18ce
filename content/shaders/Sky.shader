// The background where nothing else is drawn: a cube map.
@queue 1000
@property cube _Tex white
@property vector _Tint 1 1 1 1
@property float _Intensity 1
@pass Main cull off depth read
@fragment
void main() {
  vec3 direction = -ToCamera(TakePoint().World);
  Result = vec4(texture(_Tex, direction).rgb * _Tint.rgb * _Intensity, 1.0);
}
