// Baked tufts and flowers, over which gusts travel. `uv1` is the foot of each and how hard it is taken.

vertex
void vertex(inout vec2 position) {
    float gust = 0.5 + 0.5 * sin(_Time * 0.9 - uv1.x * 0.004 + sin(uv1.y * 0.006));
    float sway = sin(_Time * 2.6 - uv1.x * 0.02 + uv1.z * 9.0) * 0.5 + gust;
    position.x += (position.y - uv1.y) * sway * (0.03 + 0.11 * gust) * uv1.z;
}

fragment
vec4 fragment() { return texture(_MainTex, uv, -0.5) * color; }
