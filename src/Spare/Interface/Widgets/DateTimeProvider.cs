using Oravine.Game.Base.Network;

namespace Oravine.Game.Interface.Widgets;

/// <summary>The clocks by which dates are shown.</summary>
public interface IDateTimeProvider
{
    /// <summary>The device's own time.</summary>
    DateTime Now();

    /// <summary>The time of the live events.</summary>
    DateTime LosAngelesNow();

    DateTime NowServerTime();
}

public sealed class DateTimeProvider : IDateTimeProvider
{
    public DateTime Now() => Stage.Clock.LocalNow;

    public DateTime LosAngelesNow() => ServerClock.Current.LosAngeles;

    public DateTime NowServerTime() => ServerClock.Current.ServerTimeDate;
}
