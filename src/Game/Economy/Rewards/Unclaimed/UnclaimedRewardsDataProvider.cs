using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Economy.Rewards.Unclaimed;

/// <summary>The pop-up for unclaimed rewards, and its texts for the sources that bring none of their own.</summary>
public sealed class UnclaimedRewardsDataProvider
{
    public readonly IAsset unclaimedRewardsPopUpAsset = new ResourceAsset(UnclaimedRewardsPopUpView.Asset);

    public readonly UnclaimedRewardsEventKeys achievementKeys =
        new("UNCLAIMED_MISSIONS_TITLE", "Mission prizes", "UNCLAIMED_MISSIONS_TEXT", "The missions are over, and these are still yours.");

    public readonly UnclaimedRewardsEventKeys invitePartnerKeys =
        new("UNCLAIMED_INVITE_TITLE", "Thank you!", "UNCLAIMED_INVITE_TEXT", "For bringing friends to the valley.");

    public readonly UnclaimedRewardsEventKeys expeditionLiveOpKeys =
        new("UNCLAIMED_EXPEDITION_TITLE", "Your finds", "UNCLAIMED_EXPEDITION_TEXT", "The explorers have brought these home for you.");

    public UnclaimedRewardsEventKeys? GetEventKeys(string? eventType) => eventType switch
    {
        "achievements" => achievementKeys,
        "invite_partner" => invitePartnerKeys,
        "expedition_live_op" => expeditionLiveOpKeys,
        _ => null,
    };
}
