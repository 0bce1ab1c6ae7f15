namespace Oravine.Game.Home.Social;

/// <summary>Lets players bring their friends into the game.</summary>
public interface IInviteFriendsService
{
    bool IsFeatureFlagActive();
}
