using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Looks;

/// <summary>What a chapter has of its own in place of the event's.</summary>
/// <param name="ReplaceChapterLoading">The loading screen comes from the chapter, too.</param>
public sealed record ChapterReplacementsConfig(
    ExpeditionCharacterHolder? ExpeditionCharacterReplacement, ExpeditionUiHolder? UiReplacement, bool ReplaceChapterLoading);

public enum ExpeditionNavigationStyle { DEFAULT = 0, EXPEDITION = 1, EXTERNAL = 2 }

/// <summary>The pieces of the line that shows a way.</summary>
public sealed class ExpeditionNavigationPathLibrary
{
    /// <summary>The templates of the game that draw the lines.</summary>
    public Dictionary<ExpeditionNavigationStyle, string> Items { get; init; } = [];

    /// <summary>The gap between two dots.</summary>
    public float NavigationDotDistance { get; init; } = 2;

    /// <summary>How many points between two corners of a way are tried. More of them place the dots better and cost more.</summary>
    public float NavigationPathRetraceSteps { get; init; } = 10;

    public string? GetTemplateForCategory(ExpeditionNavigationStyle style, IExpeditionLogger logger)
    {
        var item = Items.GetValueOrDefault(style) ?? Items.GetValueOrDefault(ExpeditionNavigationStyle.DEFAULT);
        if (item == null)
            logger.LogError("Navigation path library has no default item. No fallback available");
        return item;
    }
}
