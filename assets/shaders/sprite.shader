// A picture, tinted by the colour of its vertices.

fragment
vec4 fragment() { return texture(_MainTex, uv) * color; }
