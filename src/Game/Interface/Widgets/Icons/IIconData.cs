using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>What a feature tells of its icon. The interfaces below add what the parts of an icon can show.</summary>
public interface IIconData
{
    /// <summary>Names the icon among those of one place.</summary>
    string Id { get; set; }

    /// <summary>The lowest comes first.</summary>
    int Priority { get; set; }
}

/// <summary>Wants to know where the icon is shown.</summary>
public interface IIconLocationData
{
    IconContainerType BadgeInContainerType { get; set; }
}

/// <summary>Counts down to an end; the longest time there is means that there is none.</summary>
public interface ITimeData
{
    BindableProperty<TimeSpan> TimeLeft { get; set; }
}

/// <summary>Has a number of things waiting, such as rewards.</summary>
public interface IGenericBadgeCounterData
{
    BindableProperty<int> BadgeCounter { get; }
}

/// <summary>Calls for attention at times.</summary>
public interface IGenericBadgeIndicatorData
{
    BindableProperty<bool>? BadgeIndicatorEnabled { get; }
}

/// <summary>Is on its way to a goal.</summary>
public interface IGenericProgressData
{
    BindableProperty<int> Progress { get; set; }

    BindableProperty<int> TargetProgress { get; set; }
}
