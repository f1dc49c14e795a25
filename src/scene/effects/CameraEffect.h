#pragma once

#include "platform/data/Fields.h"
#include "stage/Stage.h"
#include "stage/ui/templates/FieldReader.h"

// An effect that changes a camera's whole picture. Each effect has a default shader, which can be replaced in
// templates.
class CameraEffect : public Platform::ImageEffect {
public:
    using Picture = std::shared_ptr<Platform::RenderTexture>;

    FIELDS(shader)

protected:
    explicit CameraEffect(std::string shader) : shader(std::move(shader)) {}

    // Returns the effect's material, which is created on the first call.
    Platform::Material& Material();
    Picture Temporary(int width, int height);
    void Draw(std::shared_ptr<const Platform::Texture> source, const Platform::RenderTexture* destination, int pass);
    // Draws into a temporary picture and returns it.
    Picture Draw(const Picture& source, int width, int height, int pass);
    void Copy(const Picture& source, const Platform::RenderTexture* destination);

private:
    std::string shader;
    std::shared_ptr<Platform::Material> material;
};
