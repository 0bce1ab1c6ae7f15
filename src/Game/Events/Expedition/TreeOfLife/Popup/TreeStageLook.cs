/*
 * Builds one stage of the tree from a theme's values. Read loads up to three drawings of it,
 * resting, at work and full, lays them over each other and makes the scenarios that move or fade
 * them. It then hands these to a TreeOfLifeStageAssetView on the same object, through which they
 * are played. Growth is a separate template with the lights for a change of stage.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Widgets.Effects;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>
/// One stage of any tree, standing on its object. Its look names the drawing as "art"; those called ART-producing and ART-full
/// show it at work and full. "effect" is the number of the effect at its arrival.
/// </summary>
internal sealed class TreeStageLook : Component, ILookReader
{
    /// <summary>How large a drawing's unit is on the sheet.</summary>
    private const float Scale = 1.5f;

    /// <summary>
    /// Holds all three drawings, so that arriving and leaving move them as one. The effect's slot
    /// stands beside it and isn't scaled or faded with it.
    /// </summary>
    private readonly Slot _tree = new("Growth");

    [Template("TreeOfLife/Stage")]
    public static SceneObject Make() => new Slot("Tree") { Content = [new TreeStageLook()] };

    public void Read(JObject values)
    {
        // A missing "art" casts to null and ends here, before anything has been added to the
        // object.
        var art = (string?)values["art"] ?? throw new InvalidDataException("The stage names no art");
        if (!Pictures.Has(art))
            throw new InvalidDataException($"There is no drawing '{art}' for the stage");
        var (resting, working, full) = (Draw(art), DrawState($"{art}-producing"), DrawState($"{art}-full"));
        // Half the height of the resting drawing above the foot. The size is already scaled: 400
        // units become 600, so the effect sits at 300.
        var light = new Slot("Effect") { Offset = new(0, resting.Size.Y / 2) };
        _tree.Content = [resting, working, full];

        // Sets its starting values first, since an earlier leave ends with a squashed, invisible
        // tree. The full drawing is hidden and the working one fades in last, so a tree arrives at
        // work.
        Scenario arrive = new()
        {
            _ => { (_tree.Scale, _tree.Alpha, working.Alpha, full.Alpha) = (new(0.5f), 0, 0, 0); },
            { _ => _tree.FadeTo(1, 0.15f), false },
            _ => _tree.ScaleTo(1, 0.55f).Ease(Ease.OutBack),
            _ => working.FadeTo(1, 0.3f),
        };
        Scenario leave = new() { _ => _tree.ScaleTo(new Vector3(1.14f, 0.82f, 1), 0.2f).Ease(Ease.OutQuad), _ => _tree.FadeTo(0, 0.12f) };
        Scenario atWork = new() { _ => Change(working, full) };
        Scenario atRest = new() { _ => Change(full, working), _ => _tree.PunchScale(new(0.06f), 0.5f, swings: 3) };
        Owner.Content =
        [
            _tree, light, arrive, leave, atWork, atRest,
            new TreeOfLifeStageAssetView(light)
            {
                ResourceGeneratorEffectIndex = (int?)values["effect"] ?? 0, ScenarioIn = arrive, ScenarioOut = leave, ScenarioGeneratingState = atWork, ScenarioFullState = atRest,
            },
        ];
    }

    [Template("TreeOfLife/Growth")]
    private static SceneObject Growth()
    {
        var (leaves, lights) = (Sparks.Burst("Leaves", 26, 420, Palette.Green), Sparks.Burst("Lights", 34, 520, Palette.Yellow));
        leaves.Glows = false;
        // Both bursts start by themselves when the object is enabled, so whoever creates the
        // template needn't play them.
        foreach (var burst in (ParticleElement[])[leaves, lights])
            burst.Source.PlaysOnEnable = true;
        return new Slot("Growth lights") { Content = [leaves, lights] };
    }

    /// <summary>
    /// Starts both fades at once but returns only the one of the shown drawing. They last equally
    /// long, so its end is the end of both.
    /// </summary>
    private static Tween Change(Element shown, Element hidden)
    {
        hidden.FadeTo(0, 0.3f);
        return shown.FadeTo(1, 0.3f);
    }

    /// <summary>
    /// The state drawings are optional. Without one an empty picture of no size takes its place, so
    /// the scenarios can fade it without checking. Either way it starts invisible.
    /// </summary>
    private static Picture DrawState(string art)
    {
        var picture = Pictures.Has(art) ? Draw(art) : new() { Size = default };
        picture.Alpha = 0;
        return picture;
    }

    // The drawing's own origin is the tree's foot.
    private static Picture Draw(string art)
    {
        // The frame's centre is measured from the drawing's origin, with its vertical axis turned
        // against the sheet's. A centre of (10, -200) becomes an offset of (15, 300), which puts
        // the foot on the slot's own point.
        var frame = Pictures.ReadFrame(art);
        return new(art) { Size = frame.Size * Scale, Offset = new Vector2(frame.Center.X, -frame.Center.Y) * Scale };
    }
}
