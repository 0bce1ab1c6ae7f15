using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Tells when a nesting jelly has spent a colour: to crates and cupcakes that is a destroyed shooter.</summary>
internal sealed class NestingJellyPhases
{
    private readonly Dictionary<int, Action<VedevIvuveShooterColorLayerChangedPayload>> _handlers = [];

    public void Subscribe(VedevIvuveWorld world, Action<Entity, VedevIvuveShooterColorLayerChangedPayload> onPhaseFinished)
    {
        foreach (var jelly in world.GetEntitiesWithComponent<ColorPhasesComponent>())
        {
            if (!jelly.HasComponent<QueueItemComponent>())
                continue;
            _handlers[jelly.Id] = change => onPhaseFinished(jelly, change);
            SignalBus.Get<VedevIvuveShooterColorLayerChangedSignal>().Subscribe(jelly.Id, _handlers[jelly.Id]);
        }
    }

    public void Unsubscribe()
    {
        foreach (var (id, handler) in _handlers)
            SignalBus.Get<VedevIvuveShooterColorLayerChangedSignal>().Unsubscribe(id, handler);
        _handlers.Clear();
    }
}
