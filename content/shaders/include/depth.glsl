// Distances of what the camera's picture shows.
@property texture _Depth white
@property vector _Planes 1 1000 0.2 1.5   // near and far plane, tangent of half the field of view, aspect ratio

#ifdef FRAGMENT

// Returns the distance along the camera's direction, in cm.
float DepthAt(vec2 uv) {
  float depth = textureLod(_Depth, uv, 0.0).r * 2.0 - 1.0;
  return 2.0 * _Planes.x * _Planes.y / (_Planes.y + _Planes.x - depth * (_Planes.y - _Planes.x));
}

#endif
