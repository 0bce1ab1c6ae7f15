using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Tests.Play;

public sealed class BoosterInputTests
{
    [Fact]
    public void A_new_level_ends_locks_and_actions_but_switches_no_booster_on()
    {
        using var game = new TestGame { Level = 5 }.Start();
        var input = game.Get<BoosterInputService>();
        input.RecordInputActionStart(InputActionType.Magnet);
        Assert.False(input.CanStartBooster(BoosterType.Claw));
        input.Lock("lesson");
        input.Lock("pop-up");
        input.Unlock("lesson");
        input.Disable(BoosterType.Merger);
        Assert.Equal((true, "pop-up"), (input.IsLocked(out var reason), reason));

        game.EnterLevel();
        Assert.True(input.CanStartBooster(BoosterType.Claw));
        Assert.False(input.CanStartBooster(BoosterType.Merger));
    }
}
