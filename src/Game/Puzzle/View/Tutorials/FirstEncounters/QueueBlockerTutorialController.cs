using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Introduces what waits in a queue column. It may stand far back at first: its lesson comes when it has moved up into view.</summary>
public abstract class QueueBlockerTutorialController(
    FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets, string tutorialId, Func<Entity, bool> isMeant, string? address = null)
    : BlockerTutorialController(tutorials, puzzle, tutorialId, address)
{
    private readonly Subscriptions _subscriptions = new();

    public override Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<VedevIvuveQueueItemMovedUpSignal>(), OnMovedUp);
        return base.InitializeAsync();
    }

    public override Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return base.DeinitializeAsync();
    }

    protected override bool IsIn(VedevIvuveWorld world) => world.GetEntitiesWithComponent<QueueItemComponent>().Any(item => IsMet(world, item));

    protected virtual bool IsInView(VedevIvuveWorld world, Entity item) => targets.IsInView(item.Id);

    protected static bool Is(Entity item, string viewType) => item.TryGetComponent<ViewComponent>(out var view) && view.ViewTypeId == viewType;

    protected static bool Wears(Entity item, string viewType) => item.TryGetComponent<ExtraLayerViewComponent>(out var extra) && extra.ViewTypeId == viewType;

    private bool IsMet(VedevIvuveWorld world, Entity item) => isMeant(item) && IsInView(world, item);

    private void OnMovedUp(int id)
    {
        if (IsDue && World is { } world && world.GetEntity(id) is { } item && IsMet(world, item))
            Introduce();
    }
}
