using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MiniGames.Icons;

/// <summary>The parts of a mini-game's icon, for the view that works with them.</summary>
public sealed class MiniGameIconParts
{
    public LocalizedText Stage { get; } = new(Text.Of("MINI_GAME_STAGE"), "Stage") { Size = new(150, 44), Anchor = Side.Bottom, Offset = new(0, 49), Style = Lettering.Edged(34) };

    public LocalizedText Accumulated { get; } = new(Text.Of("MINI_GAME_PLUS"), "Accumulated") { Size = new(180, 70), Offset = new(0, -40), Style = Lettering.Edged(60), Active = false };

    /// <summary>The rewards that wait.</summary>
    public Badge Claims { get; } = new("1") { Active = false };

    /// <summary>The stage can be finished.</summary>
    public Badge Finish { get; } = Badge.WithIcon("icons/star", Palette.Green);

    public Scenario Arrival { get; }

    public MiniGameIconParts()
    {
        Finish.Active = false;
        Arrival = new()
        {
            _ => { (Accumulated.Active, Accumulated.Alpha, Accumulated.Offset) = (true, 1, new(0, -40)); },
            _ => Accumulated.PopIn(0.1f),
            { _ => Accumulated.SlideTo(new(0, 60), 0.4f), false },
            { _ => Accumulated.FadeTo(0, 0.4f).OnComplete(() => Accumulated.Active = false), false },
        };
    }

    public static Scenario Showing(Element mark) => new() { _ => { mark.Active = true; }, _ => mark.PopIn() };

    public static Scenario Hiding(Element mark) => new() { _ => mark.PopOut(), _ => { mark.Active = false; } };

    public static Scenario Shown(Element mark) => new() { _ => { (mark.Active, mark.Alpha, mark.Scale) = (true, 1, Vector3.One); } };
}

/// <summary>How the icons of mini-games look: the game's picture, its stage and the time left.</summary>
public static class MiniGameIcon
{
    /// <param name="create">Makes the game's own view of the parts.</param>
    public static EventBadge Make(string picture, Func<MiniGameIconParts, MiniGameIconViewController> create)
    {
        var parts = new MiniGameIconParts();
        var view = create(parts);
        var tile = IconTile.Make(picture, view, hasTimer: true, hasMark: false);
        // The picture makes room for the stage.
        (tile.Icon.AnchorMin, tile.Icon.AnchorMax) = (new(0.16f, 0.24f), new(0.84f, 0.92f));
        Scenario?[] scenarios =
        [
            parts.Arrival, view.IndicatorOnScenario as Scenario, view.IndicatorOffScenario as Scenario, view.IndicatorIdleScenario as Scenario,
            view.ClaimIndicatorOnScenario as Scenario, view.ClaimIndicatorOffScenario as Scenario, view.ClaimIndicatorIdleScenario as Scenario,
        ];
        tile.Content =
        [
            parts.Stage, parts.Accumulated, .. scenarios.OfType<Scenario>(),
            new Row(2, "Waiting") { Anchor = Side.TopRight, Pivot = new(0.8f, 0.5f), Offset = new(0, -18), Content = [parts.Finish, parts.Claims] },
        ];
        return tile;
    }

    /// <summary>For a game whose icon shows no more than this.</summary>
    [Template("MiniGames/Icon")]
    private static SceneObject Plain()
    {
        var tile = Make("icons/star", parts => new()
        {
            StageText = parts.Stage, AccumulationText = parts.Accumulated, AccumulationItemClaimScenario = parts.Arrival,
        });
        tile.Name = "Mini-game icon";
        return tile;
    }
}
