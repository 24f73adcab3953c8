// A ribbon of light, white at its core and coloured around it; v runs across it.

fragment
vec4 fragment() {
    float inside = 1.0 - abs(uv.y * 2.0 - 1.0);
    return mix(color, vec4(color.a), smoothstep(0.7, 0.95, inside)) * smoothstep(0.0, 0.6, inside);
}
