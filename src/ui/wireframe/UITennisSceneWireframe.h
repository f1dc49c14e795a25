#pragma once

#include "ui/wireframe/SceneWireframe.h"
#include "ui/wireframe/UIConnectionUIHandler.h"

// The client's wireframe, which also tells of lost connections.
class UITennisSceneWireframe final : public Marrowvale::UI::SceneWireframe {
public:
    using SceneWireframe::SceneWireframe;

    UIConnectionUIHandler connectionHandler{factory, Window()};

    // Whoever is done with loading needs no second try.
    void DismissLoading(const std::string& requester, std::function<void()> completion = {}) override {
        connectionHandler.CancelConnectionError(requester);
        SceneWireframe::DismissLoading(requester, std::move(completion));
    }
    void Destroy() override {
        connectionHandler.DismissConnectionErrorPopUp();
        SceneWireframe::Destroy();
    }
};
