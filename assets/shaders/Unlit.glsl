// An unlit texture, multiplied by the vertex colour: for widgets, sprites and marks on the court.
#pragma queue 3000
#pragma pass blend=alpha cull=off depthWrite=off
#ifdef VERTEX
uniform vec4 _Color;
uniform vec4 _MainTex_Offset;
out vec2 point;
out vec4 tint;
void main() {
    point = uv + _MainTex_Offset.xy;
    tint = color * _Color;
    gl_Position = _ViewProjection * WorldPosition();
}
#endif
#ifdef FRAGMENT
uniform sampler2D _MainTex;
in vec2 point;
in vec4 tint;
void main() { fragment = texture(_MainTex, point) * tint; }
#endif
