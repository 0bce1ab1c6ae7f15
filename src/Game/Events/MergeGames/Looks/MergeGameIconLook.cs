using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MergeGames.Lessons;
using Oravine.Game.Events.MergeGames.Views;
using Oravine.Game.Events.MiniGames.Icons;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>The badges of the merge games.</summary>
internal static class MergeGameIconLook
{
    [Template("MergeGames/OrchardIcon")]
    private static SceneObject Orchard() => Create("merge/badge-orchard", "Orchard icon");

    [Template("MergeGames/WorkshopIcon")]
    private static SceneObject Workshop() => Create("merge/badge-workshop", "Toy Workshop icon");

    [Template("MergeGames/PicnicIcon")]
    private static SceneObject Picnic() => Create("merge/badge-picnic", "Picnic icon");

    private static SceneObject Create(string art, string name)
    {
        var energy = new LocalizedText("0", "Energy amount") { Inset = new(44, 8, 0, 2), Style = Lettering.Heavy(32) };
        MergeChainGameIconViewController? view = null;
        var tile = MiniGameIcon.Make(art, parts =>
        {
            // The energy stands in its place.
            parts.Stage.Active = false;
            return view = new()
            {
                EnergyNumberText = energy, RedMarkIndicator = parts.Finish, AccumulationText = parts.Accumulated, AccumulationItemClaimScenario = parts.Arrival,
                UnclaimedRewardsText = parts.Claims.Label,
                IndicatorOnScenario = MiniGameIconParts.Showing(parts.Finish), IndicatorOffScenario = MiniGameIconParts.Hiding(parts.Finish),
                IndicatorIdleScenario = MiniGameIconParts.Shown(parts.Finish),
                ClaimIndicatorOffScenario = MiniGameIconParts.Hiding(parts.Claims),
                ClaimIndicatorIdleScenario = new Scenario { _ => (parts.Finish.Active, parts.Claims.Active, parts.Claims.Scale, parts.Claims.Alpha) = (false, true, Vector3.One, 1) },
            };
        });
        tile.Name = name;
        tile.Content =
        [
            new Plate(Moulds.Pill, "Energy")
            {
                Size = new(112, 44), Anchor = Side.Bottom, Offset = new(0, 49), Content = [new Picture("icons/energy") { Size = new(56), Anchor = Side.Left, Offset = new(16, 0) }, energy],
            },
            new TutorialObject(MergeLessons.Badge, tile),
        ];
        view!.Timer = tile.GetBelow<TimerView>(inactive: true);
        return tile;
    }
}
