using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Puzzle.Rules;

public sealed class HolderTests : IDisposable, IVedevIvuveUILockService, IShooterPickingBooster
{
    private readonly ShooterBoard _board = new();
    private readonly VedevIvuveHolderController _holder;
    private readonly List<string> _heard = [];

    public HolderTests()
    {
        _holder = new VedevIvuveHolderController(_board, _board, this, [this]);
        _board.State.CurrentHolderCapacity.Value = 5;
        _board.State.RemainingCells.Value = 1;
        SignalBus.Get<VedevIvuveHolderMergeAvailableSignal>().Subscribe(HearMerge);
        SignalBus.Get<VedevIvuveHolderMachineAddedSignal>().Subscribe(HearAdded);
        SignalBus.Get<VedevIvuveMachineReturnedToHolderSignal>().Subscribe(HearReturned);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Subscribe(HearFull);
        SignalBus.Get<VedevIvuveMachineClickedSignal>().Subscribe(HearClicked);
        _holder.StartLevel(null!, new(), _board.State);
    }

    public bool IsLocked { get; private set; }
    public bool IsActive { get; set; }

    public void Dispose()
    {
        _holder.DeinitializeLevel();
        SignalBus.Get<VedevIvuveHolderMergeAvailableSignal>().Unsubscribe(HearMerge);
        SignalBus.Get<VedevIvuveHolderMachineAddedSignal>().Unsubscribe(HearAdded);
        SignalBus.Get<VedevIvuveMachineReturnedToHolderSignal>().Unsubscribe(HearReturned);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Unsubscribe(HearFull);
        SignalBus.Get<VedevIvuveMachineClickedSignal>().Unsubscribe(HearClicked);
    }

    [Fact]
    public void A_locked_slot_leaves_four_and_a_full_holder_is_told_once()
    {
        _board.World.AddComponentToEntity(_board.World.CreateEntity().Id, new HolderLockComponent());
        var shooters = Enumerable.Range(0, 6).Select(color => _board.Shooter(color, 1)).ToList();

        Assert.Equal([true, true, true, true, false, false], shooters.Select(_holder.ReturnMachineToHolder));
        Assert.True(_holder.ReturnMachineToHolder(shooters[0]));

        Assert.Equal(1, _board.State.HolderReachedFullCount);
        Assert.Equal(4, _board.State.TotalMachinesRemaining.Value);
        Assert.Equal($"full {shooters[4]}", _heard[^1]);
        Assert.Equal(9, _heard.Count);
        Assert.True(IsLocked);

        SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Invoke();
        Assert.False(IsLocked);
        Assert.False(_holder.ReturnMachineToHolder(shooters[5]));
        Assert.Equal($"full {shooters[5]}", _heard[^1]);
    }

    [Fact]
    public void A_shooter_that_fits_another_offers_a_merge_before_it_has_returned()
    {
        var (first, second) = (_board.Shooter(0, 1), _board.Shooter(0, 2));

        _holder.ReturnMachineToHolder(first);
        _holder.ReturnMachineToHolder(second);

        Assert.Equal(["added 1", $"returned {first}", "merge", "added 2", $"returned {second}"], _heard);
    }

    [Fact]
    public void A_tap_on_a_waiting_shooter_sends_it_unless_a_booster_takes_the_tap()
    {
        var (held, extra, queued) = (_board.Held(0, 1), _board.Shooter(0, 1), _board.Shooter(0, 1));
        _board.State.ExtraHolder.Add(extra);

        foreach (var id in new[] { held, extra, queued })
            SignalBus.Get<VedevIvuveTryToPlaceMachineSignal>().Invoke(id);
        IsActive = true;
        SignalBus.Get<VedevIvuveTryToPlaceMachineSignal>().Invoke(held);
        Assert.Equal([$"Holder {held}", $"ExtraHolder {extra}"], _heard);

        _holder.OnMachinePlacedOnTreadmill(held);
        Assert.Empty(_board.State.MachineHolder);
    }

    void IVedevIvuveUILockService.Lock(object holder) => IsLocked = true;

    void IVedevIvuveUILockService.LockWithUI(object holder)
    {
    }

    void IVedevIvuveUILockService.ReleaseAndUI(object holder)
    {
    }

    void IVedevIvuveUILockService.Release(object holder) => IsLocked = false;

    private void HearMerge(object? nothing) => _heard.Add("merge");

    private void HearAdded(int count) => _heard.Add($"added {count}");

    private void HearReturned(int id) => _heard.Add($"returned {id}");

    private void HearFull(int id) => _heard.Add($"full {id}");

    private void HearClicked(VedevIvuveMachineClickedSignal.Source source, int id) => _heard.Add($"{source} {id}");
}
