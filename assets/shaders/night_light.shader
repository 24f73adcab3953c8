// The lights of a building by night. As its colour fades in, one window comes on after another.
fragment
vec4 fragment() {
    float late = 0.5 + 0.25 * (sin(world.x * 0.043) + sin(world.y * 0.061 + world.x * 0.017));
    vec3 tint = color.rgb / max(color.a, 0.001);
    return texture(_MainTex, uv) * vec4(tint, 1.0) * smoothstep(late, late + 0.25, color.a * 1.25);
}
