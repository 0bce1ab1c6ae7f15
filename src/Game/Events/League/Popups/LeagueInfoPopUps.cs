using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.League.Popups;

/// <summary>Three cards with a picture each.</summary>
public abstract class LeagueInfoPopUp : UnfoldingInfoPopUp
{
    private const float StepSeconds = 0.25f;

    protected SceneObject Build(Text title, params (string Icon, string Text)[] steps)
    {
        var dim = new Dim();
        dim.Clicked += OnExitButtonDown;
        Element[] elements = [new Headline(title), .. steps.Select(step => Card(step.Icon, step.Text)), new BigButton(Text.Of("CONTINUE"), OnExitButtonDown)];
        foreach (var (index, element) in elements.Index())
            element.Add(new QiroPassInfoPopUpElement { StartTime = index * StepSeconds });
        return new Slot(GetName()) { Inset = default, Content = [new Valley(), dim, new Column(64) { Content = [.. elements] }, this] };
    }

    private static Element Card(string icon, string text) => new Plate(Moulds.Card, text)
    {
        Size = new(940, 320),
        Content =
        [
            new Picture(icon) { Size = new(230), Shadow = 10, KeepShape = true }.At(Side.Left, 36, 6),
            new Label(Text.Of(text)) { Inset = new(300, 36, 20, 34), Style = Lettering.Plain(50) with { Align = TextAlign.Left }, Color = Palette.Plum },
        ],
    };
}

/// <summary>Explains the gems.</summary>
public sealed class QiroMasterGemInfoPopUp : LeagueInfoPopUp
{
    public const string Name = "QiroMasterGemInfoPopUp";

    public override string GetName() => Name;

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build() => new QiroMasterGemInfoPopUp().Build(
        Text.Of("GEM_INFO_TITLE"), ("icons/star", "GEM_INFO_WIN"), ("league/gem-1", "GEM_INFO_BLOCK"), ("icons/coins-medium", "GEM_INFO_PRIZE"));
}

/// <summary>Explains the list of a league.</summary>
public sealed class QiroMasterLeaderboardInfoPopUp : LeagueInfoPopUp
{
    public const string Name = "QiroMasterLeaderboardInfoPopUp";

    public override string GetName() => Name;

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build() => new QiroMasterLeaderboardInfoPopUp().Build(
        Text.Of("LEAGUE_NAME"), ("icons/league", "LEAGUE_TABLE_INFO_ROUNDS"), ("icons/crown", "LEAGUE_TABLE_INFO_CROWNS"), ("icons/coins-large", "LEAGUE_TABLE_INFO_PRIZES"));
}
