using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Social;

/// <summary>Lets players bring their friends into the game.</summary>
public interface IInviteFriendsService
{
    bool IsFeatureFlagActive();
}

public sealed class InviteFriendsService(IConfigDefaultsService configDefaults) : IInviteFriendsService
{
    public bool IsFeatureFlagActive() => configDefaults.GetToggle("invite_friends_general", false);
}
