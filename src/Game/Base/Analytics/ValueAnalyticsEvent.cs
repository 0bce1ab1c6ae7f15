namespace Oravine.Game.Base.Analytics;

/// <summary>An event with a number that some services add up.</summary>
public sealed class ValueAnalyticsEvent : AnalyticsEvent
{
    public ValueAnalyticsEvent(string name, float value, bool flushImmediately, AnalyticsSdkIdFlags toSdks) : base(name, flushImmediately, toSdks)
    {
        Value = value;
        AddParam("value", value);
    }

    public float Value { get; set; }
}
