using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>Explains a promotion. It lies on that one's pop-up, which is why no service opens it.</summary>
public sealed class PromotionInfoPopupView : PopupViewBase, IPopupDataInitializable<PromotionViewData>
{
    private PromotionViewData _data = null!;

    public void Initialize(PromotionViewData data)
    {
        _data = data;
        Get<DynamicTextComponentController>()?.HandleData(data);
        ShowAsync().Forget();
        Subscriptions.Of(this).On(SignalBus.Get<PromotionClosePopupIdentitySignal>(), data.Id, Close);
        SignalBus.Get<PromotionInfoPopupOpenedSignal>().Invoke(data);
    }

    public void OnTapToContinueClicked()
    {
        SignalBus.Get<PromotionInfoPopupClickedSignal>().Invoke(_data, "TapToContinueClicked");
        Close();
    }

    public override void Close()
    {
        if (!IsOnItsWayOut)
            CloseAndTell().Forget();
    }

    private async Task CloseAndTell()
    {
        await CloseAsync();
        SignalBus.Get<PromotionInfoPopupClosedSignal>().Invoke(_data);
    }
}
