// How far away the camera's picture is.
@property texture _Depth white
@property vector _Planes 1 1000 0.2 1.5   // near, far, tangent of half the view, its aspect

#ifdef FRAGMENT

// Along the view, in cm.
float DepthAt(vec2 uv) {
  float depth = textureLod(_Depth, uv, 0.0).r * 2.0 - 1.0;
  return 2.0 * _Planes.x * _Planes.y / (_Planes.y + _Planes.x - depth * (_Planes.y - _Planes.x));
}

#endif
