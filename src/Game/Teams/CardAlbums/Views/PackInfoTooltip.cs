using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>Says how many cards a pack holds, and of what class.</summary>
public sealed class PackInfoTooltip(LocalizedText amountText, Label classText, Row stars) : TooltipView<RewardInfoTooltipData<GenericRewardPackData>>
{
    public const string Template = "Albums/PackInfoTooltip";

    private CardsDataProviderFactory _dataProviderFactory = null!;
    private ICardsActiveEvent _cardsActiveEvent = null!;
    private IPopupService _popupService = null!;
    private ILogger _logger = null!;
    private TooltipAnalyticData _analyticData;
    private bool _isRefused;

    [Inject]
    public void Construct(CardsDataProviderFactory dataProviderFactory, ICardsActiveEvent cardsActiveEvent, IPopupService popupService, ILogger logger) =>
        (_dataProviderFactory, _cardsActiveEvent, _popupService, _logger) = (dataProviderFactory, cardsActiveEvent, popupService, logger);

    // Not earlier: the pop-up service listens for the close only after it has handed over the data.
    public override Task ShowAsync() => _isRefused ? CloseAsync() : base.ShowAsync();

    protected override void InitializeTooltip(RewardInfoTooltipData<GenericRewardPackData> data)
    {
        if (!_cardsActiveEvent.IsActive)
        {
            Refuse("Cannot show tooltip, there is no active event");
            return;
        }

        if (!_dataProviderFactory.Create(_cardsActiveEvent.EventId).TryGetPackConfigById(data.Data.Name, out var pack))
        {
            Refuse("Cannot show tooltip, pack not found");
            return;
        }

        _analyticData = data.AnalyticData;
        base.InitializeTooltip(data);
        amountText.SetLocalization("cards_amount_tooltip_text", null, pack.Size);
        classText.Text = Text.Of(pack.Tooltip <= 0 ? "CARDS_PACK_NEW" : "CARDS_PACK_STARS");
        stars.Active = pack.Tooltip > 0;
        foreach (var (index, star) in stars.Children.Index())
            star.Active = index < pack.Tooltip;
    }

    private void Refuse(string reason)
    {
        _logger.Warning(reason, CardsLiveOpConst.CardsLogsTag);
        (_isRefused, ((Element)Owner).Alpha) = (true, 0);
    }

    private async Task OnInfoButtonClick()
    {
        await _popupService.ShowAsync(new ResourceAsset(PackInfoPopup.Template), _analyticData);
        SignalBus.Get<CloseTooltipSignal>().Invoke();
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var amount = new LocalizedText(name: "Cards in pack") { Size = new(380, 70), Style = Lettering.Heavy(52), Color = Palette.Plum };
        var kind = new Label(name: "Class") { Size = new(480, 100), Style = Lettering.Plain(38), Color = Palette.Violet };
        var stars = new Row(4, "Stars") { Content = [.. Enumerable.Range(0, 5).Select(_ => new Picture("icons/star") { Size = new(64) })] };
        var info = new SmallButton(default, tone: Tone.Blue, icon: "icons/question") { Name = "Pack info", Size = new(84) };
        var (body, arrow) = (TooltipLayout.Body(new Row(8) { Content = [amount, info] }, stars, kind), TooltipLayout.Arrow());
        var view = new PackInfoTooltip(amount, kind, stars)
        {
            ContentView = body, ArrowReference = arrow, HideUntilInitialized = true,
            ArrowUpperHeightOffset = TooltipLayout.Gap, ArrowLowerHeightOffset = TooltipLayout.Gap,
        };
        info.Clicked += () => view.OnInfoButtonClick().Forget();
        return TooltipLayout.Build(body, arrow, view);
    }
}
