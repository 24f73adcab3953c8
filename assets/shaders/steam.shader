// A picture that wavers, and shows as much as `_Transparency` lets through.
property float _Transparency 1

vertex
void vertex(inout vec2 position) { position.x += 4.0 * sin(_Time * 2.0 + position.y * 0.04); }

fragment
vec4 fragment() { return texture(_MainTex, uv) * color * _Transparency; }
