// A picture, tinted by the colour of its vertices.

fragment
// A smaller copy is read only where it has pixels enough: chips stay sharp in a small window.
vec4 fragment() { return texture(_MainTex, uv, -0.5) * color; }
