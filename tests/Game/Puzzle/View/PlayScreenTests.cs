using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Tests.Puzzle.Rules;

namespace Oravine.Game.Tests.Puzzle.View;

public sealed class PlayScreenTests : ShownLevel
{
    private static TestBoard Board => new TestBoard("RR").Queue("R1 B1").Fillers();

    [Theory]
    [InlineData(0, -1, "Level 1", false)]
    [InlineData(11, -1, "Level 12", true)]
    [InlineData(120, 2, "Round 3", true)]
    public void It_names_the_level_and_goes_with_it(int progress, int round, string title, bool hasSettings)
    {
        (PlayerData.Progress, PlayerData.Round) = (progress, round);
        Start(Board);
        Assert.Equal(title, Game.Text("Headline"));
        Assert.Equal(hasSettings, Game.IsVisible("Settings"));

        EndLevel();
        Game.Run(0.5);
        Assert.False(Game.IsVisible("Headline"));
    }

    [Fact]
    public void A_booster_that_waits_for_a_choice_can_be_put_away()
    {
        var isPutAway = false;
        void PutAway() => isPutAway = true;
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Subscribe(PutAway);
        Start(Board);
        Assert.False(Game.IsVisible("Booster choice"));

        SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>().Invoke();
        Game.Run(0.5);
        Game.Press("Cancel booster");
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Unsubscribe(PutAway);
        Assert.True(isPutAway);

        SignalBus.Get<VedevIvuveHideBoosterRegretContainerSignal>().Invoke(false);
        Game.Run(0.5);
        Assert.False(Game.IsVisible("Booster choice"));
    }
}
