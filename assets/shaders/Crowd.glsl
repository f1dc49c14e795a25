// Spectators. The vertex colours' alpha marks their hands; u is the time that each has for himself, v the height above the
// seat. They sway, until a reaction moves them: _CustomAnimParams holds when it starts, one by how long it lasts, and
// which one it is, as a share of the eight that there are.
#pragma include Light
#pragma pass
#ifdef VERTEX
uniform vec4 _Color;
uniform vec4 _LightmapColor;  // of the stand around them
uniform vec4 _IdleAnimParams;  // the same of what they do otherwise: sway, or lean from side to side
uniform vec4 _CustomAnimParams;
uniform vec4 _TintColor;  // its alpha tells how bright a block is
uniform float _LoopCustomAnimation;
out vec3 shade;

const float ClappingSit = 2.0, ClappingStand = 3.0, Leaning = 4.0;

void main() {
    float own = uv.x * 6.2832, height = uv.y;
    float leans = step(0.06, _IdleAnimParams.z);
    float sway = sin((_Time.y + _IdleAnimParams.x) * (1.2 - 0.4 * leans + uv.x) + own) * height;
    vec3 move = vec3(sway * (0.06 + 0.03 * leans), abs(sway) * 0.03, 0.0);

    float played = (_Time.y - _CustomAnimParams.x - uv.x * 0.4) * _CustomAnimParams.y;
    if (_CustomAnimParams.y > 0.0 && played > 0.0 && (played < 1.0 || _LoopCustomAnimation > 0.0)) {
        float reaction = floor(_CustomAnimParams.z * 8.0 + 0.5);
        float strength = smoothstep(0.0, 0.12, played);
        if (_LoopCustomAnimation == 0.0) strength *= 1.0 - smoothstep(0.82, 1.0, played);
        float hand = color.a < 0.4 ? -1.0 : color.a < 0.8 ? 1.0 : 0.0;
        if (reaction == ClappingSit || reaction == ClappingStand) {
            float apart = abs(sin(_Time.y * (9.0 + 3.0 * uv.x) + own));
            move += strength * vec3(hand * (0.12 - 0.10 * apart), abs(hand) * 0.20, 0.0);
        }
        if (reaction == ClappingStand) {
            // Up from the seat, and off the ground now and then.
            float jump = max(sin(_Time.y * (5.0 + uv.x) + own * 3.0), 0.0);
            move.y += strength * (min(height * 2.0, 1.0) * 0.30 + jump * 0.16);
        }
        if (reaction == Leaning) move.z += strength * height * 0.25;
    }
    vec4 world = _ObjectToWorld * vec4(position + move, 1.0);
    shade = Correct(color.rgb * _Color.rgb * _LightmapColor.rgb * LightOn(WorldNormal())) * (0.96 + 0.08 * _TintColor.a);
    gl_Position = _ViewProjection * world;
}
#endif
#ifdef FRAGMENT
in vec3 shade;
void main() { fragment = vec4(shade, 1.0); }
#endif
