using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.LiveOps.GenericPopup;

/// <summary>The pop-up of an announcement. It tells its event by signals how it was closed.</summary>
public sealed class GenericPopupView : PopupViewBase, IPopupDataInitializable<GenericPopupViewData>, ILookReader
{
    private string _id = "";
    private bool _hasClock = true;

    public TimerView? Timer { get; init; }

    /// <summary>News of what stays need no clock: it would seem to run for what they tell of.</summary>
    public void Read(JObject values) => _hasClock = (bool?)values["clock"] != false;

    public void Initialize(GenericPopupViewData data)
    {
        _id = data.Id;
        if (Timer != null)
            BindTimer(Timer, data.TimeLeft);
        foreach (var button in GetAllBelow<CtaButtonView>(inactive: true))
            button.Activate(_id);
        Subscriptions.Of(this).On(SignalBus.Get<GenericPopupCloseByCtaSignal>(), OnCloseByCtaButton);
        data.LocalizationInformationList = GetTexts();
    }

    public void OnCloseButtonClicked()
    {
        if (!TryClose())
            return;
        SignalBus.Get<GenericPopupCloseClickedSignal>().Invoke(_id);
        SignalBus.Get<GenericPopupClosedSignal>().Invoke(GenericPopupClosedSignal.Reason.User, _id);
    }

    /// <summary>Its event is over.</summary>
    public void CloseExternal()
    {
        if (TryClose())
            SignalBus.Get<GenericPopupClosedSignal>().Invoke(GenericPopupClosedSignal.Reason.Other, _id);
    }

    protected override void OnDestroy() => Timer?.UnBindTimer();

    private void BindTimer(TimerView timer, BindableProperty<TimeSpan> timeLeft)
    {
        timer.Owner.Active = _hasClock && timeLeft.Value != LiveOpsUtility.EndlessTimeSpan;
        timer.BindTimer(timeLeft);
    }

    private void OnCloseByCtaButton(string id)
    {
        if (id == _id && TryClose())
            SignalBus.Get<GenericPopupClosedSignal>().Invoke(GenericPopupClosedSignal.Reason.User, _id);
    }

    private bool TryClose()
    {
        if (IsOnItsWayOut)
            return false;
        Close();
        return true;
    }

    private List<(string Key, string Text)> GetTexts() =>
        [.. GetAllBelow<Label>(inactive: true).Where(label => label.Text.Key != null).Select(label => (label.Text.Key!, label.Text.ToString()))];
}
