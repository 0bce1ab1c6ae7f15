using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Events.StreakQuest.Bar;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby;

/// <summary>Home, as other features see it: the button that plays the next level, and the quest's bar.</summary>
public abstract class LobbyScreen : Screen
{
    public const string ScreenName = "LobbyScreenLifeSystem";

    /// <summary>The lobby of the interface that stands; none before that.</summary>
    public static LobbyScreen? Current => UIContainer.Instance?.ScreenManager?.GetScreen(ScreenName) as LobbyScreen;

    public PlayButton PlayButton { get; } = new();

    /// <summary>Played for a player who has levels ahead.</summary>
    protected ScenarioBase? RegularProgressScenario { get; init; }

    /// <summary>Played for a player who has won them all, and may go on in rounds.</summary>
    protected ScenarioBase? EligibleEgtScenario { get; init; }

    /// <summary>Played at the moment of going on in rounds.</summary>
    protected ScenarioBase? JoinEgtScenario { get; init; }

    /// <summary>Played for a player who plays in rounds.</summary>
    protected ScenarioBase? EgtProgressScenario { get; init; }

    /// <summary>None in a build without the quest.</summary>
    protected LobbyScreenGoldenTileProgress? GoldenTileProgress => GetBelow<LobbyScreenGoldenTileProgress>(inactive: true);

    public override string GetName() => ScreenName;

    /// <summary>Where rewards fly that have no counter of their own.</summary>
    public Element GetPlayButtonRectTransform() => PlayButton.Button;

    public void ActivatePlayButton() => PlayButton.MakeButtonInteractable();

    public void DeactivatePlayButton() => PlayButton.MakeButtonUninteractable();

    /// <summary>Lets the button be pressed while the rest of the lobby takes no input.</summary>
    public void SetPlayButtonIgnoreParentGroups(bool ignore) => PlayButton.ShouldIgnoreParentGroups(ignore);

    public IGoldenTileAnimationView? GetGoldenTileProgressVisualiser() => GoldenTileProgress;

    protected override void OnCanvasAlphaIsZero() => PlayButton.OnAlphaIsZero();

    protected override void OnCanvasAlphaIsOne() => PlayButton.OnAlphaIsOne();
}

public class LobbyScreenFunction : ScreenFunction;

public sealed class LobbyScreenLifeSystemFunctions : LobbyScreenFunction;
