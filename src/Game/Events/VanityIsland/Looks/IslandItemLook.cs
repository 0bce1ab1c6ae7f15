using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.VanityIsland.Views;

namespace Oravine.Game.Events.VanityIsland.Looks;

/// <summary>
/// Anything on an island: its plan, and what is built of it. The look tells its size, its foot and its name, and whether
/// it has no plot because it stands in the water.
/// </summary>
internal sealed class IslandItemLook : Component, ILookReader
{
    private const float PlotShape = 0.6f;

    private readonly Picture _plot = new("world/plot", "Plot");
    private readonly Picture _plan = new(name: "Plan");
    private readonly Picture _hammer = new("world/island-hammer", "Hammer") { Size = new(128, 152), Pivot = Side.Bottom, Tappable = true };
    private readonly Slot _planned = new("Planned") { Active = false };
    private readonly Picture _built = new(name: "Built") { Active = false };
    private readonly Slot _offer = new("Offer's place");
    private readonly VanityIslandItemView _view;

    private IslandItemLook()
    {
        _planned.Content = [_plot, _plan, _hammer];
        var preview = new Scenario
        {
            _ => Show(_planned),
            {
                _ =>
                {
                    _planned.Alpha = 0;
                    return _planned.FadeTo(1, 0.4f);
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
        Thing = new("Thing") { Anchor = new(0.5f, 0.1f), Content = [_planned, _built, _offer, this, _view, preview, build, idle, end] };
    }

    private Slot Thing { get; }

    public void Read(JObject values)
    {
        var (size, foot) = (Pair(values["size"]), Pair(values["foot"]));
        foreach (var picture in (Picture[])[_plan, _built])
            (picture.Size, picture.Pivot) = (size, foot);
        var height = size.Y * (1 - foot.Y);
        var plot = Math.Clamp(size.X * 1.15f, 200, 440);
        (_plot.Active, _plot.Size, _plot.Offset) = ((bool?)values["inWater"] != true, new(plot, plot * PlotShape), new(0, size.Y * (0.16f - foot.Y) / 2));
        _hammer.Offset = new(0, height - 24);
        _offer.Offset = new(0, height);
        _view.ItemLocalizationKey = (string?)values["title"] ?? "";
    }

    protected override void OnCreate() => Subscriptions.Of(this)
        .On(SignalBus.Get<VanityIslandOpenItemPurchasePopupSignal>(), offer => Pulse(offer.Holder == _offer))
        .On(SignalBus.Get<VanityIslandItemPurchasePopupClosedSignal>(), _ => Pulse(isOffered: false));

    [Template(IslandLook.Folder + "Item")]
    private static SceneObject Build() => new IslandItemLook().Thing;

    private static Vector2 Pair(JToken? token) => token is JArray { Count: 2 } pair ? new((float)pair[0], (float)pair[1]) : new(1);

    // Marks what the offer is about.
    private void Pulse(bool isOffered)
    {
        Tweens.Kill(_plot);
        _plot.Scale = Vector3.One;
        if (isOffered)
            _plot.ScaleTo(1.1f, 0.5f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo);
    }

    private void Show(Element look) => (_planned.Active, _built.Active) = (look == _planned, look == _built);
}
