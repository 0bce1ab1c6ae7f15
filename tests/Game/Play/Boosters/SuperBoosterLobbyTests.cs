using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>What the lobby shows of the super booster, with the shipped settings and theme.</summary>
public sealed class SuperBoosterLobbyTests
{
    [Fact]
    public void A_player_who_charges_it_from_level_36_on_sees_its_page_and_its_badge()
    {
        using var game = new TestGame { Level = 34, HasSuperBooster = true }.Start();
        Preferences.Current.Set(SuperBoosterConsts.FeaturePopupShownKey, 0);
        game.WinLevel();
        game.GoHome();
        Assert.Equal((false, false), (game.IsVisible("Super booster badge"), game.IsVisible("Super booster page")));

        // The page comes by itself once, with the booster's lesson.
        game.WinLevel();
        game.Get<EnvironmentManager>().ReturnToLobby().Forget();
        game.RunUntil(() => game.IsVisible("Super booster page"));
        game.Run(2);
        Assert.Equal("Win 5 levels, and one more place waits in your holder!", game.Text("Bubble"));
        game.PressAt(20, 20);
        game.PressWhenReady("Super booster page/Close");
        game.Run(1);
        Assert.Equal("0/5", game.Text("Super booster badge/Caption"));

        game.Get<SuperboosterService>().GetSuperChameleonData().LevelWinStreak = 4;
        game.WinLevel();
        game.Get<EnvironmentManager>().ReturnToLobby().Forget();
        game.PressWhenReady("Great");
        game.Run(1);
        Assert.Equal("5/5", game.Text("Super booster badge/Caption"));
        game.PressWhenReady("Super booster badge");
        game.Run(1);
        Assert.Equal("It is charged!", game.Text("Super booster page/Message"));
        game.PressWhenReady("Super booster page/Play");
        game.WaitForScreen(PreBoosterPopUp.Name);
    }
}
