// Small lights that blink. All four corners of a light are at the same position, and uv selects the corner. The alpha
// of the vertex colour is the number of the light's group. Lights of different groups or colours blink at different
// times.
#pragma queue 3100
#pragma pass blend=additive cull=off depthWrite=off
#ifdef VERTEX
uniform float _BlinkPattern[64];
uniform float _Size;  // from the middle to the edge, in metres
out vec2 corner;
out vec3 glow;
void main() {
    const float Moment = 0.12;  // seconds
    float moment = floor(_Time.y / Moment) + floor(color.a * 255.0) * 7.0;
    glow = color.rgb * _BlinkPattern[int(mod(moment, 64.0))];
    corner = uv * 2.0 - 1.0;
    vec3 world = WorldPosition().xyz;
    vec3 forward = normalize(world - _CameraPosition.xyz);
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), forward));
    world += (right * corner.x + cross(forward, right) * corner.y) * _Size;
    gl_Position = _ViewProjection * vec4(world, 1.0);
}
#endif
#ifdef FRAGMENT
in vec2 corner;
in vec3 glow;
void main() {
    float edge = 1.0 - min(length(corner), 1.0);
    fragment = vec4(glow * (edge * edge * 1.4), 1.0);
}
#endif
