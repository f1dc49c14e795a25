#include "stage/rendering/gl/GlGraphics.h"

#include <algorithm>
#include <optional>

#include "stage/rendering/gl/ShaderPrelude.h"

namespace Platform {

GlGraphics::GlGraphics(Window& window) : window(window), white("White", Image(1, 1, Color32(255, 255, 255))) {
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glFrontFace(GL_CW);  // front sides are clockwise, as Mesh defines them
    glStencilFunc(GL_EQUAL, 0, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
}

GlGraphics::~GlGraphics() { graveyard->Empty(); }

void GlGraphics::BindTarget(const RenderTexture* target) {
    framebuffer = 0;
    if (target) {
        if (!target->gpu) target->gpu = std::make_unique<GlTexture>(*target, graveyard);
        auto& gpu = static_cast<GlTexture&>(*target->gpu);
        gpu.isDrawn = true;
        framebuffer = gpu.framebuffer;
    }
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
}

void GlGraphics::Resolve(const Texture& target) {
    const GLboolean clipped = glIsEnabled(GL_SCISSOR_TEST);
    glDisable(GL_SCISSOR_TEST);
    static_cast<GlTexture&>(*target.gpu).Resolve(target);
    if (clipped) glEnable(GL_SCISSOR_TEST);
}

void GlGraphics::BeginPass(const RenderPass& pass) {
    BindTarget(pass.target);
    const auto x = Mathf::RoundToInt(pass.viewport.x), y = Mathf::RoundToInt(pass.viewport.y);
    const auto width = Mathf::RoundToInt(pass.viewport.width), height = Mathf::RoundToInt(pass.viewport.height);
    glViewport(x, y, width, height);
    if (pass.clear == CameraClear::Nothing) return;

    glEnable(GL_SCISSOR_TEST);
    glScissor(x, y, width, height);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_TRUE);
    state.reset();
    const Color color = pass.background;
    glClearColor(color.r, color.g, color.b, color.a);
    const GLbitfield depth = GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;
    glClear(pass.clear == CameraClear::Color ? depth | GL_COLOR_BUFFER_BIT : depth);
    glDisable(GL_SCISSOR_TEST);
}

void GlGraphics::Apply(const PassState& wanted) {
    const auto enable = [](GLenum what, bool on) { on ? glEnable(what) : glDisable(what); };
    enable(GL_CULL_FACE, wanted.cull != PassState::Cull::Off);
    glCullFace(wanted.cull == PassState::Cull::Front ? GL_FRONT : GL_BACK);
    enable(GL_DEPTH_TEST, wanted.depthTest);
    glDepthMask(wanted.depthWrite);
    const GLboolean color = wanted.colorWrite;
    glColorMask(color, color, color, color);
    enable(GL_STENCIL_TEST, wanted.oncePerPixel);
    enable(GL_BLEND, wanted.blend != PassState::Blend::Off);
    switch (wanted.blend) {
        case PassState::Blend::Off: break;
        case PassState::Blend::Alpha:
            glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
            break;
        case PassState::Blend::Premultiplied: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); break;
        case PassState::Blend::Additive: glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE); break;
        case PassState::Blend::Multiply: glBlendFuncSeparate(GL_DST_COLOR, GL_ZERO, GL_ZERO, GL_ONE); break;
    }
}

void GlGraphics::BindTexture(int unit, const Texture* texture) {
    const Texture& used = texture ? *texture : white;
    if (!used.gpu) {
        glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
        used.gpu = std::make_unique<GlTexture>(used, graveyard);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    }
    auto& gpu = static_cast<GlTexture&>(*used.gpu);
    if (gpu.isDrawn) {
        Resolve(used);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    }
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
    glBindTexture(GL_TEXTURE_2D, gpu.name);
    gpu.Update(used);
}

namespace {

float ToFloat(const ShaderValue& value) {
    if (const auto* number = std::get_if<float>(&value)) return *number;
    if (const auto* number = std::get_if<int>(&value)) return static_cast<float>(*number);
    return 0.0f;
}

void SetUniform(const GlProgram::Uniform& uniform, const ShaderValue& value) {
    const auto* vector = std::get_if<Vector4>(&value);
    const Vector4 v = vector ? *vector : Vector4{};
    if (const auto* list = std::get_if<std::vector<float>>(&value)) {
        const auto numbers = static_cast<GLint>(list->size());
        if (uniform.type == GL_FLOAT) glUniform1fv(uniform.location, std::min(uniform.size, numbers), list->data());
        if (uniform.type == GL_FLOAT_VEC4) {
            glUniform4fv(uniform.location, std::min(uniform.size, numbers / 4), list->data());
        }
        return;
    }
    switch (uniform.type) {
        case GL_FLOAT: glUniform1f(uniform.location, vector ? v.x : ToFloat(value)); break;
        case GL_FLOAT_VEC2: glUniform2f(uniform.location, v.x, v.y); break;
        case GL_FLOAT_VEC3: glUniform3f(uniform.location, v.x, v.y, v.z); break;
        case GL_FLOAT_VEC4: glUniform4f(uniform.location, v.x, v.y, v.z, v.w); break;
        case GL_INT:
        case GL_BOOL: {
            const auto* number = std::get_if<int>(&value);
            glUniform1i(uniform.location, number ? *number : Mathf::TruncateToInt(ToFloat(value)));
            break;
        }
        case GL_FLOAT_MAT4: {
            const auto* matrix = std::get_if<Matrix4x4>(&value);
            const Matrix4x4 m = matrix ? *matrix : Matrix4x4{};
            glUniformMatrix4fv(uniform.location, 1, GL_FALSE, &m.columns[0].x);
            break;
        }
        default: break;
    }
}

}  // namespace

void GlGraphics::SetUniforms(GlProgram& program, const DrawCall& call, const GlobalValues& globals) {
    for (GlProgram::Uniform& uniform : program.uniforms) {
        const ShaderValue* value = call.values ? call.values->Find(uniform.property) : nullptr;
        if (!value) value = call.material->values.Find(uniform.property);
        if (!value && call.light) value = call.light->Find(uniform.property);
        if (!value) value = globals.values.Find(uniform.property);
        if (uniform.type == GL_SAMPLER_2D) {
            const auto* texture = value ? std::get_if<std::shared_ptr<const Texture>>(value) : nullptr;
            BindTexture(uniform.unit, texture ? texture->get() : nullptr);
        } else {
            static const ShaderValue unset = 0.0f;
            if (!value) value = &unset;
            if (uniform.latest == *value) continue;
            SetUniform(uniform, *value);
            uniform.latest = *value;
        }
    }
    if (program.objectToWorld >= 0) {
        glUniformMatrix4fv(program.objectToWorld, 1, GL_FALSE, &call.objectToWorld.columns[0].x);
    }
    if (program.bones >= 0) SetBones(program, call.bones);
}

void GlGraphics::SetBones(const GlProgram& program, std::span<const Matrix4x4> bones) {
    boneRows.clear();
    for (const Matrix4x4& bone : bones.first(std::min<size_t>(bones.size(), MaxBones))) {
        const auto& [x, y, z, w] = bone.columns;
        boneRows.insert(boneRows.end(), {{x.x, y.x, z.x, w.x}, {x.y, y.y, z.y, w.y}, {x.z, y.z, z.z, w.z}});
    }
    glUniform4fv(program.bones, static_cast<GLsizei>(boneRows.size()), &boneRows.data()->x);
}

void GlGraphics::Draw(const DrawCall& call, const GlobalValues& globals) {
    const Shader& shader = *call.material->shader;
    if (!shader.gpu) shader.gpu = std::make_unique<GlShader>(graveyard);
    if (!call.mesh->gpu) call.mesh->gpu = std::make_unique<GlMesh>(graveyard);
    uint32_t keywords = call.material->Keywords();
    for (const std::string& keyword : globals.keywords) keywords |= shader.KeywordBit(keyword);
    const bool skinned = !call.bones.empty() && !call.mesh->skin.empty();

    if (call.clip) {
        // Round both edges to whole pixels. Neighbouring rectangles then neither overlap nor leave a gap.
        const auto x = Mathf::RoundToInt(call.clip->x), y = Mathf::RoundToInt(call.clip->y);
        const auto right = Mathf::RoundToInt(call.clip->XMax()), top = Mathf::RoundToInt(call.clip->YMax());
        if (right <= x || top <= y) return;
        glEnable(GL_SCISSOR_TEST);
        glScissor(x, y, right - x, top - y);
    }
    static_cast<GlMesh&>(*call.mesh->gpu).Bind(*call.mesh);
    for (size_t pass = 0; pass < shader.passes.size(); ++pass) {
        if (call.pass != DrawCall::AllPasses && static_cast<size_t>(call.pass) != pass) continue;
        GlProgram* program = static_cast<GlShader&>(*shader.gpu).Get(shader, pass, keywords, skinned);
        if (!program) continue;
        if (state != shader.passes[pass].state) Apply(*(state = shader.passes[pass].state));
        glUseProgram(program->name);
        SetUniforms(*program, call, globals);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.part.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(size_t{call.part.firstIndex} * sizeof(uint32_t)));
    }
    if (call.clip) glDisable(GL_SCISSOR_TEST);
}

void GlGraphics::Prepare(const Shader& shader, uint32_t keywords, bool skinned) {
    if (!shader.gpu) shader.gpu = std::make_unique<GlShader>(graveyard);
    for (size_t pass = 0; pass < shader.passes.size(); ++pass) {
        static_cast<GlShader&>(*shader.gpu).Get(shader, pass, keywords, skinned);
    }
}

void GlGraphics::Present() {
    graveyard->Empty();
    window.Swap();
}

namespace {

// If the display has several samples per pixel, some drivers only return the first sample when the display is read. So
// this class copies the display to a framebuffer with one sample per pixel. Reads use that copy while this object
// exists.
class ResolvedDisplay {
public:
    ResolvedDisplay(int width, int height) {
        GLint alpha = 0;
        glGetIntegerv(GL_ALPHA_BITS, &alpha);
        glGenRenderbuffers(1, &pixels);
        glBindRenderbuffer(GL_RENDERBUFFER, pixels);
        glRenderbufferStorage(GL_RENDERBUFFER, alpha ? GL_RGBA8 : GL_RGB8, width, height);
        glGenFramebuffers(1, &framebuffer);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer);
        glFramebufferRenderbuffer(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, pixels);
        glDisable(GL_SCISSOR_TEST);
        glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    }
    ResolvedDisplay(const ResolvedDisplay&) = delete;
    ~ResolvedDisplay() {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glDeleteFramebuffers(1, &framebuffer);
        glDeleteRenderbuffers(1, &pixels);
    }

private:
    GLuint framebuffer = 0, pixels = 0;
};

}  // namespace

Image GlGraphics::Read(const RenderTexture* target, int width, int height) {
    BindTarget(target);
    std::optional<ResolvedDisplay> display;
    if (target) {
        Resolve(*target);
    } else if (window.Samples() > 1) {
        display.emplace(width, height);
    }
    Image image(width, height);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    return image;
}

}  // namespace Platform
