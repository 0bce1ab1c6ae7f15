using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>The places in the lobby's chains that features fill.</summary>
public enum LobbyChainPlace
{
    Badges,
    SuperBooster,
    OlderSeasonPass,
    PiggyBank,
    Community,
    League,
    LeagueIntroduction,

    /// <summary>After the lobby has taken input again; the action brings its own priority.</summary>
    InviteeWelcome,

    /// <summary>As <see cref="InviteeWelcome"/>.</summary>
    InviteFriends,
}

/// <summary>A feature binds one to have its turn when the player comes to the lobby.</summary>
public interface ILobbyChainStep
{
    LobbyChainPlace Place { get; }

    IAction CreateAction(int priority, RequestFrom requestFrom);
}

/// <summary>Makes the actions of the features that have bound a step.</summary>
public sealed class LobbyChainSteps(Lazy<ILobbyChainStep[]> steps)
{
    public IEnumerable<IAction> At(LobbyChainPlace place, int priority, RequestFrom requestFrom) =>
        steps.Value.Where(step => step.Place == place).Select(step => step.CreateAction(priority, requestFrom));
}
