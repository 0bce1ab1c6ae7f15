using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.League;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Shows the gem reward that a win in the league has brought.</summary>
public sealed class GemClaimGameAction(int priority, IReadOnlyList<ILeagueGemReward> rewards) : GameAction(priority)
{
    private const string PopUpName = "QiroMasterCollectableRewardPopUp";

    public override bool ShouldBlockFlow => Waiting != null;

    private ILeagueGemReward? Waiting => rewards.FirstOrDefault(reward => reward.ShouldShow());

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (Waiting is not { } reward)
        {
            Complete();
            return;
        }

        UIContainer.Instance!.ScreenManager.OpenScreen(PopUpName, reward.CreatePopUpArguments(Complete));
        reward.SendGemCompletedStat();
    }
}
