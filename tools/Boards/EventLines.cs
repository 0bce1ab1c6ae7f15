using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Tools.Boards;

/// <summary>Turns the puzzle's signals into lines that a person or a script can read.</summary>
internal sealed class EventLines : IDisposable
{
    private readonly LevelRun _run;
    private readonly Action<object> _write;
    private readonly List<Action> _unsubscribe = [];

    public EventLines(LevelRun run, Action<object> write)
    {
        (_run, _write) = (run, write);

        On<VedevIvuveMachineClickDeniedSignal>("denied", "id", "reason");
        On<VedevIvuveMachineBeforePlaceOnTreadmillSignal>("placed", "source", "id");
        On<VedevIvuveMachineLandedSignal>("landed", "id");
        On<VedevIvuveMachineLoopingSignal>("next_lap", "id");
        On<VedevIvuveMachineReturnedToHolderSignal>("returned_to_holder", "id");
        On<VedevIvuveHolderFullSignal>("holder_full", "id");
        On<VedevIvuveMachineBecameHeadSignal>("became_head", "id");
        On<VedevIvuveKeyFliesSignal>("key_flies", "id", "seconds");
        On<VedevIvuveUnlockCompletedSignal>("unlock_completed", "group");
        On<VedevIvuveGroupUnlockedSignal>("group_unlocked", "group");
        On<VedevIvuveCrateRemovedSignal>("crate_removed", "group", "id");
        On<VedevIvuveCupcakeTrayDestroyedSignal>("cupcake_tray_destroyed", "group");
        On<VedevIvuveConnectedGroupDestroyedSignal>("glued_group_destroyed", "group");
        On<VedevIvuveHiddenPixelRevealedSignal>("pixel_revealed", "id");
        On<VedevIvuveOverlayCellsRevealedSignal>("cells_uncovered", "group");
        On<VedevIvuveFlippingJellyToggledSignal>("jelly_flipped", "id", "locked");
        On<VedevIvuvePairedBlockerDestroyedSignal>("pair_met", "id");
        On<VedevIvuveAllCellsClearedSignal>("all_cells_cleared");

        On<VedevIvuveBulletFiredSignal, VedevIvuveBulletFiredSignalPayload>("fired", bullet => new
        {
            id = bullet.MachineId,
            color = ColorName(bullet.ColorId),
            x = bullet.TargetCell.X,
            y = bullet.TargetCell.Y,
            destroyed = bullet.Destroyed,
            group = bullet.GroupId == 0 ? (int?)null : bullet.GroupId,
        });
        On<VedevIvuveBulletHitSignal, VedevIvuveBulletHitPayload>("hit", hit => new
        {
            x = hit.Target.X,
            y = hit.Target.Y,
            destroyed = hit.Destroyed,
            group = hit.GroupId == 0 ? (int?)null : hit.GroupId,
        });
        On<VedevIvuveDestroyMachineSignal, VedevIvuveDestroyMachineSignalPayload>("machine_destroyed", destroyed => new
        {
            id = destroyed.EntityId,
            from = Text(destroyed.DestroyLocation),
        });
        On<VedevIvuveColorPhaseChangedSignal, VedevIvuveColorPhaseChangedPayload>("color_changed", change => new
        {
            group = change.GroupId,
            color = ColorName(change.NewColorIndex),
        });
        On<VedevIvuveCollectableCollectedSignal, VedevIvuveCollectableCollectedPayload>("collected", collected => new
        {
            id = collected.CollectableEntityId,
            group = collected.GroupId,
            cells = collected.ClearedCells.Select(cell => new { x = cell.X, y = cell.Y }),
        });
        On<VedevIvuveHolderLockReleasedSignal, VedevIvuveHolderLockReleasedPayload>("holder_slot_freed", released => new
        {
            id = released.LockEntityId,
            group = released.GroupId,
        });
        On<VedevIvuveBlockerDeadlockSignal, VedevIvuveBlockerDeadlockPayload>("blocker_deadlock", deadlock => new
        {
            blocker = Text(deadlock.SelectedBlockerType),
            count = deadlock.BlockingBlockersCount,
        });
    }

    public void Dispose() => _unsubscribe.ForEach(unsubscribe => unsubscribe());

    private void On<TSignal>(string name, params string[] members) where TSignal : BaseSignal, new()
        => Subscribe<TSignal>(name, arguments => new JObject(members.Select((member, i)
            => new JProperty(member, arguments![i] is Enum value ? Text(value) : JToken.FromObject(arguments[i]!)))));

    private void On<TSignal, TPayload>(string name, Func<TPayload, object> describe) where TSignal : BaseSignal, new()
        => Subscribe<TSignal>(name, arguments => JObject.FromObject(describe((TPayload)arguments![0]!)));

    private void Subscribe<TSignal>(string name, Func<object?[]?, JObject> describe) where TSignal : BaseSignal, new()
    {
        void Handle(ISignal signal, object?[]? arguments)
        {
            var line = new JObject { ["t"] = PlayCommand.Round(_run.Time), ["event"] = name };
            foreach (var member in describe(arguments).Properties())
                if (member.Value.Type != JTokenType.Null)
                    line.Add(member);
            _write(line);
        }

        SignalBus.Get<TSignal>().Subscribe(Handle);
        _unsubscribe.Add(() => SignalBus.Get<TSignal>().Unsubscribe(Handle));
    }

    private string ColorName(int index) => ColorMappingUtility.GetColorName(_run.Layout.AvailableColors, index);

    // NotAtHead becomes not_at_head.
    private static string Text(Enum value)
        => string.Concat(value.ToString().Select((letter, i) => char.IsUpper(letter) && i > 0 ? $"_{char.ToLowerInvariant(letter)}" : char.ToLowerInvariant(letter).ToString()));
}
