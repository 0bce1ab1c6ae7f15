using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.LevelEnd.Ladder;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>The pop-up's big button, worded by where the player comes from.</summary>
public sealed class PreBoosterPlayView(BigButton button)
{
    public const string PlayLocalizationKey = "PLAY";
    public const string RestartLocalizationKey = "RESTART";
    public const string ContinueLocalizationKey = "CONTINUE";

    public BigButton Button => button;

    public static string SelectLocalizationKeyByInGameState(PreBoosterPopUpLocation location) => location switch
    {
        PreBoosterPopUpLocation.FailScreen => RestartLocalizationKey,
        PreBoosterPopUpLocation.WinScreen => ContinueLocalizationKey,
        _ => PlayLocalizationKey,
    };

    public void Activate(PreBoosterPopUpLocation location) => LocalizeButtonText(SelectLocalizationKeyByInGameState(location));

    public void LocalizeButtonText(string key) => button.Text = Text.Of(key);
}

/// <summary>Names the level on the pop-up's ribbon; in the league, the round.</summary>
public sealed class PreBoosterLevelView(Headline ribbon)
{
    public void Activate(bool hasJoinedQiroMaster) =>
        ribbon.Text = hasJoinedQiroMaster ? LocalizationUtil.GetLocalizedQiroMasterLevelText(PlayerData.Round + 1) : LevelName.Next;
}

/// <summary>Shows the level win streak before the levels that count for it.</summary>
public sealed class PreBoosterPopUpContentController(LevelWinStreakViewController streakView)
{
    public void Activate(ILevelWinStreakService streak, PreBoosterPopUpArguments arguments)
    {
        if (arguments.WillOpenGameState == GameState.DAILYQUEST)
        {
            streakView.Active = false;
            return;
        }

        var isRestartScreen = arguments.ButtonLocation is ButtonLocation.AreYouSureScreenQuitButton or ButtonLocation.FailScreenRestartButton
            || arguments.Location == PreBoosterPopUpLocation.FailScreen;
        if (!streakView.TryActivate(streak, isRestartScreen) && streak.GetFeatureActiveState())
            CoreLogger.LogError("Level win streak is active, but has not been displayed in pre-level pop-up", "LevelWinStreak");
    }

    public bool AreAllContentsClosed() => !streakView.Active;
}
