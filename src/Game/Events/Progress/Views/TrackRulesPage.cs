using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>The rules of a track, each beside a picture.</summary>
internal static class TrackRulesPage
{
    public static SceneObject Build(string scenery, params (string Picture, string Key)[] rules)
    {
        var view = new GenericProgressInfoPopupView();
        return MessageLayout.BuildWithScenery(view, "Track rules", Text.Of("TRACK_RULES"), view.OnClickCloseButton, scenery, [.. rules.Select(rule => Rule(rule.Picture, rule.Key))]);
    }

    private static Row Rule(string picture, string key) => new(28)
    {
        Content =
        [
            new Picture(picture) { Size = new(170), MinSize = new(170), KeepShape = true },
            new LocalizedText(Text.Of(key), "Rule") { Size = new(620, 0), FitHeight = true, Style = Lettering.Plain(50) with { Align = TextAlign.Left, EvenLines = true }, Color = Palette.Plum },
        ],
    };
}
