/*
 * Tests the two boosters that work on the holder, AddSlot and Merger, by the result of
 * TryUseBooster, the holder's state and the signals heard. Three signals write into the one list
 * _heard, so its comparisons check their order as well as their number. Times given to RunUntil
 * count from the start of the level, and a shooter gets twelve units to go round and reach the
 * holder before the next is sent.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play.Boosters;

public sealed class HolderBoosterTests : IDisposable
{
    private readonly LevelRun _level = new(new RecordingLogger());
    private readonly List<string> _heard = [];

    public HolderBoosterTests()
    {
        SignalBus.Get<VedevIvuveBoosterCannotUseSignal>().Subscribe(HearRefused);
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Subscribe(HearUsed);
        // This signal carries a name of its own, kept as it comes: AddSlot is heard as
        // "increase_holder" and Merger as "magnet".
        SignalBus.Get<VedevIvuveBoosterActivatedSignal>().Subscribe(_heard.Add);
    }

    private IVedevIvuveBoosterController Boosters => _level.Container.Resolve<IVedevIvuveBoosterController>();

    public void Dispose()
    {
        SignalBus.Get<VedevIvuveBoosterCannotUseSignal>().Unsubscribe(HearRefused);
        SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>().Unsubscribe(HearUsed);
        SignalBus.Get<VedevIvuveBoosterActivatedSignal>().Unsubscribe(_heard.Add);
        _level.Dispose();
    }

    [Fact]
    public void One_slot_more_is_to_be_had_once_in_a_level()
    {
        _level.Start(new TestBoard("RR").Queue("R2").Fillers().Layout());
        // The elements are evaluated from left to right, so the first press succeeds and the
        // second is refused.
        Assert.Equal([true, false], [Boosters.TryUseBooster(BoosterType.AddSlot), Boosters.TryUseBooster(BoosterType.AddSlot)]);
        Assert.Equal(6, _level.State.CurrentHolderCapacity.Value);
        Assert.Equal(["increase_holder", "AddSlot refused"], _heard);

        // A new start on the same LevelRun takes the sixth place away and allows the booster
        // again.
        _level.Start(new TestBoard("RR").Queue("R2").Fillers().Layout());
        Assert.Equal(5, _level.State.CurrentHolderCapacity.Value);
        Assert.True(Boosters.TryUseBooster(BoosterType.AddSlot));
    }

    [Fact]
    public void A_merge_needs_two_that_fit_together()
    {
        // No blue cell is on the board, so both shooters reach the holder with all their bullets.
        _level.Start(new TestBoard("RR").Queue("B3 B4").Fillers().Layout());
        _level.TapQueue(0);
        _level.RunUntil(12);
        // A single shooter has no partner, so the merge is refused.
        Assert.False(Boosters.TryUseBooster(BoosterType.Merger));

        _level.TapQueue(0);
        _level.RunUntil(24);
        Assert.True(Boosters.TryUseBooster(BoosterType.Merger));

        Assert.Equal(["Merger refused", "Merger used", "magnet"], _heard);
        // The merged shooter holds the bullets of both: 3 + 4 = 7.
        Assert.Equal(7, _level.State.BulletsOf(Assert.Single(_level.State.MachineHolder)));
    }

    [Fact]
    public void Each_colour_of_the_holder_becomes_one_shooter()
    {
        // Nothing here shoots yellow, so the five fill the holder with their bullets untouched.
        _level.Start(new TestBoard("YY").Queue("R5 B3 R4 B2 G7").Fillers().Layout());
        for (var i = 1; i <= 5; i++)
        {
            _level.TapQueue(0);
            _level.RunUntil(12 * i);
        }

        Assert.Equal([true, false], [Boosters.TryUseBooster(BoosterType.Merger), Boosters.TryUseBooster(BoosterType.Merger)]);
        // Red has 5 + 4, blue 3 + 2, and green keeps its 7; the colours stay in the order of their
        // first shooter. With one of each left, a second merge finds no pair.
        Assert.Equal([9, 5, 7], _level.State.MachineHolder.Select(_level.State.BulletsOf));
        Assert.Equal(["Merger used", "magnet", "Merger refused"], _heard);
    }

    [Fact]
    public void A_lost_level_takes_no_booster()
    {
        _level.Start(new TestBoard("R").Fillers(12).Layout());
        for (var i = 0; i < 5; i++)
            _level.TapQueue(0);
        // Five have filled the holder by now, so the sixth finds no place and the level is lost.
        _level.RunUntil(12);
        _level.TapQueue(0);
        _level.RunUntil(30);
        // Makes sure that the refusals below meet a level that is really lost.
        Assert.Equal(LevelResult.Failed, _level.Result);

        Assert.False(Boosters.TryUseBooster(BoosterType.Merger));
        Assert.False(Boosters.TryUseBooster(BoosterType.AddSlot));
        Assert.Equal(["Merger refused", "AddSlot refused"], _heard);
    }

    private void HearRefused(BoosterType type) => _heard.Add($"{type} refused");

    private void HearUsed(BoosterType type) => _heard.Add($"{type} used");
}
