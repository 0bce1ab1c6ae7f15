using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Warns of jellies in the queue that can never shoot. Those that can, play their colours as they fire.</summary>
public sealed class VedevIvuveNestingJellyController(ILogger logger) : IVedevIvuveService
{
    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        foreach (var jelly in state.World.GetEntitiesWithComponent<ColorPhasesComponent>())
            if (jelly.HasComponent<QueueItemComponent>() && !jelly.HasComponent<ShooterComponent>())
                logger.Warning($"NestingJelly entity {jelly.Id} has no ShooterComponent - color phases are missing or empty", "NestingJelly");
    }

    public void DeinitializeLevel()
    {
    }
}
