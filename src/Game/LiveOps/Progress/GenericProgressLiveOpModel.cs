using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.LiveOps.Progress;

/// <summary>What the device remembers of one track.</summary>
public sealed class GenericProgressLiveOpModel(ILogger logger) : LiveOpModel<LiveOpModelData>(logger)
{
    protected override string LogTag => GenericProgressConst.GPE;
}

/// <summary>What the badge and the pop-ups of one track share.</summary>
public sealed class GenericProgressLiveOpViewData : IIconData, ITimeData, IGenericBadgeIndicatorData, IDynamicTextPopupData
{
    public required string Id { get; set; }

    /// <summary>Until points no longer count.</summary>
    public BindableProperty<TimeSpan> TimeLeft { get; set; } = new();

    public BindableProperty<bool> BadgeIndicatorEnabled { get; init; } = new();

    public int Priority { get; set; }

    /// <summary>What opened the pop-up that is shown.</summary>
    public string? ImpressionSource { get; set; }

    public bool LiveOpEnded { get; set; }

    public List<DynamicLocalizationData>? DynamicLocalizationList { get; set; }
}
