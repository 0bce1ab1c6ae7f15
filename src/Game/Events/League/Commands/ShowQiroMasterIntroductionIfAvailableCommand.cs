/*
 * Decides whether the league's introduction is shown, and opens it. In the lobby,
 * QiroMasterIntroductionStep creates an action, whose Run creates the command with Complete as its
 * callback. The command either hands that callback to the popup or calls it itself, so the chain
 * can go on in both cases.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Interface.Screens;
using Oravine.Game.LiveOps.Inbox;

namespace Oravine.Game.Events.League.Commands;

/// <summary>Tells a player below the last level that there is a league, as often as the configuration allows.</summary>
public sealed class ShowQiroMasterIntroductionIfAvailableCommand(
    QiroMasterService league, IPlayerProgress player, DisplayType displayType, Action? onComplete = null) : ICommand
{
    private static QiroMasterIntroductionConfigDataModel Config => QiroMasterIntroductionConfigData.Instance.model;

    public void Execute()
    {
        // The sum of the levels in all blocks. It is both the limit below which the introduction
        // makes sense and a number handed to the popup.
        var levelToEnter = league.GetTotalLevelCountOfBlocks(league.GetAllBlocks());

        // The counts come last, for a new block resets them.
        if (IsAvailable(levelToEnter) && !QiroMasterIntroductionPopupData.IsInCooldown(league.Repository.Model.lastJourneyId, displayType))
        {
            QiroMasterIntroductionPopupData.SetPopupShownCount(displayType);
            UIContainer.Instance!.ScreenManager.OpenScreen(
                QiroMasterIntroductionPopup.Name, new QiroMasterIntroductionScreenArguments(displayType, Config.variant, levelToEnter, onComplete));
            return;
        }

        // A session start that showed nothing is counted as an attempt. A return to the lobby is
        // not.
        if (displayType == DisplayType.SessionStart)
            QiroMasterIntroductionPopupData.AttemptToShowPopupOnSessionStartCount();
        onComplete?.Invoke();
    }

    /// <summary>
    /// The first level is included and the last is not: with 20 and 50, the introduction can come
    /// from 20 to 49. A maximum of 0 means no upper limit.
    /// </summary>
    private bool IsAvailable(int levelToEnter)
    {
        var progress = player.GetProgress();
        return Config.enabled
            && progress >= Config.firstLevelToShow
            && (Config.maxLevelToShow == 0 || progress < Config.maxLevelToShow)
            && league.Repository.Model.qiroMasterJoinState != QiroMasterJoinState.Joined
            && !league.IsQiroMasterExpired()
            && progress < levelToEnter;
    }
}

/// <summary>The introduction's turn in the lobby's chains.</summary>
public sealed class QiroMasterIntroductionGameAction(int priority, DisplayType displayType, Container services) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        if (!IsOver)
            services.Create<ShowQiroMasterIntroductionIfAvailableCommand>(displayType, (Action)Complete).Execute();
    }
}

internal sealed class QiroMasterIntroductionStep(Container services) : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.LeagueIntroduction;

    /// <summary>
    /// Any request other than a session start is treated as a return to the lobby.
    /// </summary>
    public IAction CreateAction(int priority, RequestFrom requestFrom) => new QiroMasterIntroductionGameAction(
        priority, requestFrom == RequestFrom.SessionStart ? DisplayType.SessionStart : DisplayType.LobbyReturn, services);
}
