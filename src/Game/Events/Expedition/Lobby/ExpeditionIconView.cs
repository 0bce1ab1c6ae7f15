using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Expedition.Lobby;

/// <summary>What the event's icon shows.</summary>
public sealed record ExpeditionIconData : IIconData, IGenericBadgeIndicatorData, IGenericProgressData, ITimeData
{
    public required string Id { get; set; }

    public int Priority { get; set; }

    /// <summary>Of the current stage.</summary>
    public BindableProperty<int> Progress { get; set; } = new();

    public BindableProperty<int> TargetProgress { get; set; } = new();

    /// <summary>The currencies that fly to the icon: the event's own first, then its keys.</summary>
    public required List<string> BonusCurrencies { get; set; }

    public BindableProperty<bool>? BadgeIndicatorEnabled { get; set; }

    public required BindableProperty<TimeSpan> TimeLeft { get; set; }
}

/// <summary>The way into the expedition.</summary>
public sealed class ExpeditionIconView : IconView
{
    /// <summary>The first lesson leads to the icon.</summary>
    public const string LessonTarget = "ExpeditionBadge";

    private readonly Subscriptions _subscriptions = new();
    private List<string> _currencyNames = [];

    public ScenarioBase? OnCollectiblesArrivedScenario { get; set; }

    public TimerView? Timer { get; set; }

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        if (data is not ExpeditionIconData iconData)
            return;

        _currencyNames = iconData.BonusCurrencies;
        Timer?.BindTimer(iconData.TimeLeft);
        SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionIconView>>().Invoke(this);
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<DynamicCurrencyLobbyAnimationFinished>(), OnCurrencyArrived);
    }

    protected override void OnDestroy()
    {
        Timer?.UnBindTimer();
        _subscriptions.Clear();
    }

    private void OnCurrencyArrived(string currencyName, int amount)
    {
        if (_currencyNames.Contains(currencyName))
            OnCollectiblesArrivedScenario.ExecuteSafe();
    }

    [Template("Expedition/Badge")]
    private static SceneObject Build()
    {
        var view = new ExpeditionIconView();
        var tile = IconTile.Make("icons/map", view, hasProgress: true);
        view.Timer = new(tile.CaptionLabel, TimeFormatterKind.LegacyDurationFormatter);
        view.OnCollectiblesArrivedScenario = new Scenario { _ => tile.Icon.PopIn() };
        tile.Content = [view.Timer, view.OnCollectiblesArrivedScenario, new TutorialObject(LessonTarget, tile)];
        (tile.Name, tile.CaptionStrip.Active) = ("Expedition badge", true);
        return tile;
    }
}
