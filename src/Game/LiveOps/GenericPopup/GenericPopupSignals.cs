using Oravine.Game.Base.Common;

namespace Oravine.Game.LiveOps.GenericPopup;

/// <summary>An announcement is about to be shown.</summary>
public sealed class GenericPopupTriggeredSignal : Signal<GenericPopupViewData>;

public sealed class GenericPopupShownSignal : Signal<GenericPopupShownSignal.Payload>
{
    public readonly record struct Payload(GenericPopupViewData ViewData, GenericPopupLiveOpData Data);
}

public sealed class GenericPopupIconShownSignal : Signal<GenericPopupIconShownSignal.Payload>
{
    public readonly record struct Payload(GenericPopupLiveOpData Data, GenericPopupViewData ViewData);
}

public sealed class GenericPopupIconClickedSignal : Signal<string, GenericPopupLiveOpData, GenericPopupViewData>;

public sealed class GenericPopupButtonClickedSignal : Signal<GenericPopupButtonClickedSignal.Payload>
{
    public const string MainButton = "Main_button";
    public const string CloseButton = "X_button";

    public readonly record struct Payload(string ClickedButton, GenericPopupLiveOpData Data, GenericPopupViewData ViewData);
}

public sealed class GenericPopupClosedByUserSignal : Signal<GenericPopupClosedByUserSignal.Payload>
{
    public readonly record struct Payload(GenericPopupLiveOpData Data, GenericPopupViewData ViewData);
}

// The signals between a view and its event carry the event's id.
public sealed class GenericPopupCtaClickedSignal : Signal<string>;

public sealed class GenericPopupCloseByCtaSignal : Signal<string>;

public sealed class GenericPopupCloseClickedSignal : Signal<string>;

public sealed class GenericPopupClosedSignal : Signal<GenericPopupClosedSignal.Reason, string>
{
    public enum Reason
    {
        Other = 0,
        User = 1,
    }
}
