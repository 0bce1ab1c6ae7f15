using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.VanityIsland.Views;

namespace Oravine.Game.Events.VanityIsland.Looks;

/// <summary>Anything on an island: its plan, and what is built of it. The look tells its size, its foot and its name.</summary>
internal sealed class IslandItemLook : Component, ILookReader
{
    private readonly Picture _plan = new(name: "Plan") { Active = false };
    private readonly Picture _built = new(name: "Built") { Active = false };
    private readonly Slot _offer = new("Offer's place");
    private readonly VanityIslandItemView _view;

    private IslandItemLook()
    {
        var preview = new Scenario
        {
            _ => Show(_plan),
            {
                _ =>
                {
                    _plan.Alpha = 0;
                    return _plan.FadeTo(0.85f, 0.4f);
                }, true
            },
        };
        var build = new Scenario
        {
            _ =>
            {
                Show(_built);
                SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassMissionCompleted);
            },
            { _ => _built.PopIn(0.5f), true },
            { _ => _built.Jump(0.12f, 0.3f), true },
        };
        var idle = new Scenario { _ => Show(_built) };
        var end = new Scenario();
        _view = new() { PreviewScenario = preview, BuildScenario = build, IdleScenario = idle, DisabledScenario = end, PurchaseTooltipHolder = _offer };
        Thing = new("Thing") { Anchor = new(0.5f, 0.1f), Content = [_plan, _built, _offer, this, _view, preview, build, idle, end] };
    }

    private Slot Thing { get; }

    public void Read(JObject values)
    {
        var (size, foot) = (Pair(values["size"]), Pair(values["foot"]));
        foreach (var picture in (Picture[])[_plan, _built])
            (picture.Size, picture.Pivot) = (size, foot);
        _offer.Offset = new(0, size.Y * (1 - foot.Y) * 0.8f);
        _view.ItemLocalizationKey = (string?)values["title"] ?? "";
    }

    [Template(IslandLook.Folder + "Item")]
    private static SceneObject Build() => new IslandItemLook().Thing;

    private static Vector2 Pair(JToken? token) => token is JArray { Count: 2 } pair ? new((float)pair[0], (float)pair[1]) : new(1);

    private void Show(Picture picture) => (_plan.Active, _built.Active) = (picture == _plan, picture == _built);
}
