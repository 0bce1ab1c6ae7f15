using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Tells of a blocker that was opened in the same way as of one that was shot to pieces.</summary>
internal static class GroupRemoval
{
    public static void Announce(int groupId, IEnumerable<Entity> removed)
    {
        if (removed.FirstOrDefault(member => member.HasComponent<PositionComponent>()) is not { } first)
            return;
        var position = first.GetComponent<PositionComponent>();
        var color = first.TryGetComponent<ColorComponent>(out var own) ? own.ColorIndex : 0;
        SignalBus.Get<VedevIvuveBulletHitSignal>().Invoke(new VedevIvuveBulletHitPayload(
            new VedevIvuveCellData(position.X, position.Y, color), 0, Destroyed: true, groupId, GroupDestroyed: true));
    }
}
