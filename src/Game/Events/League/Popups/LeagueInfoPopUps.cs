/*
 * Builds the pop-ups that explain the league on picture cards. A subclass gives its name, a title
 * and pairs of icon and text key; the shared Build turns them into cards, adds a continue button
 * and wraps them in a panel over a dimmed ground. Each card and the button carry an element
 * component with a later start time than the one before, so they follow each other.
 */
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.League.Popups;

/// <summary>Three cards with a picture each.</summary>
public abstract class LeagueInfoPopUp : UnfoldingInfoPopUp
{
    private const float StepSeconds = 0.25f;

    /// <summary>
    /// An instance method, called by the static Build of a subclass on the object it has just made;
    /// that object ends up as a component in the returned slot.
    /// </summary>
    protected SceneObject Build(Text title, params (string Icon, string Text)[] steps)
    {
        var dim = new Dim();
        // A tap beside the panel closes the pop-up just as the button does.
        dim.Clicked += OnExitButtonDown;
        Element[] elements = [.. steps.Select(step => Card(step.Icon, step.Text)), new BigButton(Text.Of("CONTINUE"), OnExitButtonDown)];
        // With three cards the start times are 0.25, 0.5 and 0.75 seconds, and the button follows
        // at 1.
        foreach (var (index, element) in elements.Index())
            element.Add(new QiroPassInfoPopUpElement { StartTime = (index + 1) * StepSeconds });
        var panel = new Panel(title) { Size = new(965, 1330), Content = [new Column(40) { Offset = new(0, -22), Content = [.. elements] }, new QiroPassInfoPopUpElement()] };
        return new Slot(GetName()) { Inset = default, Content = [new Valley(), dim, panel, this] };
    }

    /// <summary>
    /// The text key serves twice: as it stands for the plate's name, and through Text.Of for the
    /// label. The label's inset of 270 clears the picture, which is 200 wide and set 36 from the
    /// left.
    /// </summary>
    private static Element Card(string icon, string text) => new Plate(Moulds.Card, text)
    {
        Size = new(845, 270),
        Content =
        [
            new Picture(icon) { Size = new(200), Shadow = 10, KeepShape = true }.At(Side.Left, 36, 6),
            new Label(Text.Of(text)) { Inset = new(270, 36, 20, 34), Style = Lettering.Plain(50) with { Align = TextAlign.Left, EvenLines = true }, Color = Palette.Plum },
        ],
    };
}

/// <summary>Explains the gems.</summary>
public sealed class QiroMasterGemInfoPopUp : LeagueInfoPopUp
{
    /// <summary>
    /// Also the end of the template path and the name by which the info button of the gem reward
    /// opens this screen.
    /// </summary>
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
