#pragma once

#include "net/server/IMetricsReporter.h"
#include "platform/loop/CoroutineUtil.h"
#include "server/router/MatchRouter.h"

namespace Server {

// Sends the number of connected clients and running matches to the metrics reporter, every ten seconds.
class ServerStatusLogger {
public:
    // All objects passed here must outlive this one.
    ServerStatusLogger(Platform::Engine& engine, Platform::CoroutineUtil& coroutines, const IGameServer& server,
                       const MatchRouter& router, IMetricsReporter& metrics, IMetricsReporter::Tags tags)
        : engine(engine), coroutines(coroutines), server(server), router(router), metrics(metrics), tags(tags) {}
    ServerStatusLogger(const ServerStatusLogger&) = delete;
    ~ServerStatusLogger() { coroutines.StopCoroutine(routine); }

    void Start() { routine = coroutines.StartCoroutine(Report()); }

private:
    Platform::Task<> Report();

    Platform::Engine& engine;
    Platform::CoroutineUtil& coroutines;
    const IGameServer& server;
    const MatchRouter& router;
    IMetricsReporter& metrics;
    const IMetricsReporter::Tags tags;
    Platform::RoutineHandle routine;
};

}  // namespace Server
