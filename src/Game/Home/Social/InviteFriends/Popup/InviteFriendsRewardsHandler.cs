using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>What a mission pays: always, and after a plus what the bonus event adds.</summary>
public sealed class InviteFriendsRewardsHandler(RewardsHolderViewBase permanentRewards, RewardsHolderViewBase bonusRewards, Func<SceneObject> plusIcon) : Component
{
    private readonly SeparatorHandler _separator = new(plusIcon);

    /// <summary>Without a bonus its row keeps what it showed before.</summary>
    public void SetRewards(GenericRewardsData? permanent, GenericRewardsData? bonus)
    {
        _separator.DisableSafe();
        permanentRewards.SetRewards(permanent);
        if (bonus == null)
            return;
        _separator.ActivateSafe(bonusRewards.Owner);
        bonusRewards.SetRewards(bonus);
    }

    public void ClearRewards()
    {
        _separator.DisableSafe();
        var nothing = new GenericRewardsData([]);
        permanentRewards.SetRewards(nothing);
        bonusRewards.SetRewards(nothing);
    }
}

/// <summary>Makes the sign between two rows when it is first needed.</summary>
public sealed class SeparatorHandler(Func<SceneObject> separatorPrefab)
{
    private SceneObject? _separatorInstance;

    public void ActivateSafe(SceneObject parent)
    {
        if (_separatorInstance == null)
            parent.Add(_separatorInstance = separatorPrefab());
        _separatorInstance.Active = true;
    }

    public void DisableSafe() => _separatorInstance?.Active = false;
}
