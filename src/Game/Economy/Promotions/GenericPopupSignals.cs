using Oravine.Game.Base.Common;
using Oravine.Game.Events.LiveOps;

namespace Oravine.Game.Economy.Promotions;

/// <summary>A pop-up as the backend has defined it.</summary>
public sealed class GenericPopupLiveOpData
{
    /// <summary>The id of its configuration.</summary>
    public string? Name { get; set; }

    public int? Priority { get; set; }

    public long StartDate { get; set; }

    public long? EndDate { get; set; }

    public List<LiveOpTriggerData> DisplayTriggers { get; set; } = [];

    public LiveOpThemeData? Theme { get; set; }
}

/// <summary>What such a pop-up and its icon show.</summary>
public sealed class GenericPopupViewData
{
    public string? Id { get; set; }

    public BindableProperty<TimeSpan> TimeLeft { get; } = new();

    public string? ImpressionSource { get; set; }

    public List<(string Key, string Text)> LocalizationInformationList { get; set; } = [];
}

public sealed class GenericPopupShownSignal : Signal<GenericPopupShownSignal.Payload>
{
    public readonly record struct Payload(GenericPopupViewData ViewData, GenericPopupLiveOpData Data);
}

public sealed class GenericPopupIconShownSignal : Signal<GenericPopupIconShownSignal.Payload>
{
    public readonly record struct Payload(GenericPopupViewData ViewData, GenericPopupLiveOpData Data);
}

public sealed class GenericPopupClosedByUserSignal : Signal<GenericPopupClosedByUserSignal.Payload>
{
    public readonly record struct Payload(GenericPopupViewData ViewData, GenericPopupLiveOpData Data);
}

public sealed class GenericPopupButtonClickedSignal : Signal<GenericPopupButtonClickedSignal.Payload>
{
    public readonly record struct Payload(string ClickedButton, GenericPopupLiveOpData Data, GenericPopupViewData ViewData);
}
