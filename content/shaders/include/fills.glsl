// A fill: a repeating pattern in one colour on a background of another. Its texture coordinates are the position in the
// picture divided by _PatternSize.xy. _PatternSize.zw is (1, 0), or (0, 1) to rotate the pattern by 90 degrees.
@property texture _PatternTex white
@property vector _PatternChannelMult 1 0 0 0
@property vector _PatternColor 1 1 1 1
@property vector _BackgroundColor 0 0 0 1
@property vector _PatternSize 1 1 1 0
@property vector _PatternTexStart 0 0 0 0
@property vector _PatternTexDimension 1 1 0 0

#ifdef FRAGMENT
float FillPattern(vec2 place) {
  vec2 at = (_PatternSize.w > 0.5 ? place.yx : place) / _PatternSize.xy;
  return clamp(dot(Repeated(_PatternTex, at, _PatternTexStart.xy, _PatternTexDimension.xy), _PatternChannelMult), 0.0, 1.0);
}
vec4 Fill(vec2 place) { return mix(_BackgroundColor, _PatternColor, FillPattern(place) * _PatternColor.a); }
#endif
