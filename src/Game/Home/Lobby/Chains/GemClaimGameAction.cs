/*
 * Opens the league's gem pop-up as one step of a lobby chain, or completes at once when there is
 * no reward to show.
 */
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Shows the gem reward that a win in the league has brought.</summary>
public sealed class GemClaimGameAction(int priority, ILeagueGemReward reward) : GameAction(priority)
{
    private const string PopUpName = "QiroMasterCollectableRewardPopUp";

    public override bool ShouldBlockFlow => reward.ShouldShow();

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (!reward.ShouldShow())
        {
            Complete();
            return;
        }

        // The pop-up's arguments carry Complete, so the step stays open until that callback is
        // called.
        UIContainer.Instance!.ScreenManager.OpenScreen(PopUpName, reward.CreatePopUpArguments(Complete));
        reward.SendGemCompletedStat();
    }
}
