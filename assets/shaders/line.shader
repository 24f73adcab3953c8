// A ribbon with smooth edges; v runs across it.

fragment
vec4 fragment() {
    float fromEdge = 0.5 - abs(uv.y - 0.5);
    return texture(_MainTex, uv) * color * clamp(fromEdge / fwidth(uv.y), 0.0, 1.0);
}
