using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Teams.Screens;

/// <param name="onLivesGained">What waits for a life.</param>
/// <param name="trackOpen">Whether the opening is reported.</param>
public sealed class TeamsLivesPopupArguments(Action? onLivesGained, string source, bool trackOpen) : ScreenArguments
{
    public Action? OnLivesGained { get; } = onLivesGained;

    public string Source { get; } = source;

    public bool TrackOpen { get; } = trackOpen;
}

/// <summary>The pop-up with the lives that team mates gave.</summary>
public static class TeamsLivesPopup
{
    public const string Name = "TeamsLivesPopup";

    public static bool IsPossible => ServiceLocator.Get<UIData>() is { } screens && screens.Has(Name);

    /// <summary>False in a game without teams.</summary>
    public static bool TryOpen(Action? onLivesGained, string source, bool trackOpen)
    {
        if (!IsPossible || UIContainer.Instance is not { } root)
            return false;
        root.ScreenManager.OpenScreen(Name, new TeamsLivesPopupArguments(onLivesGained, source, trackOpen));
        return true;
    }
}
