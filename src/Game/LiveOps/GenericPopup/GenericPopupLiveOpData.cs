using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.LiveOps.GenericPopup;

/// <summary>An announcement as the backend defines it. Times are the server's, in Unix milliseconds.</summary>
public sealed class GenericPopupLiveOpData : ILiveOpData
{
    /// <summary>Whether an icon in the lobby opens it again once it was seen.</summary>
    public bool DisplayIcon { get; set; }

    public int? Priority { get; set; }

    public long StartDate { get; set; }

    /// <summary>None for one that never ends by time.</summary>
    public long? EndDate { get; set; }

    public string? Status { get; set; }

    /// <summary>The id of its configuration.</summary>
    public string? Name { get; set; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }

    /// <summary>Its assets "popup" and "icon" name the bundles that hold views of the same names.</summary>
    public LiveOpThemeData? Theme { get; set; }

    [JsonProperty("uiKeys")]
    public List<DynamicLocalizationData>? DynamicLocalizationList { get; set; }
}

/// <summary>What an announcement's pop-up and its icon show.</summary>
public sealed class GenericPopupViewData : IIconData, ITimeData, IDynamicTextPopupData
{
    public string Id { get; set; } = "";

    public int Priority { get; set; }

    public BindableProperty<TimeSpan> TimeLeft { get; set; } = new();

    /// <summary>What has opened it this time: a trigger, the icon, or the reason of a pushed show.</summary>
    public string? ImpressionSource { get; set; }

    /// <summary>The texts of the pop-up, as its view has found them.</summary>
    public List<(string Key, string Text)> LocalizationInformationList { get; set; } = [];

    [JsonProperty("uiKeys")]
    public List<DynamicLocalizationData>? DynamicLocalizationList { get; set; }
}

public sealed record GenericPopupLiveOpActivateRequest(string EventId);
