namespace Oravine.Game.Base.Common;

public static class BoolExtensions
{
    /// <summary>"True" or "False", the form in which analytics take it.</summary>
    public static string ToAnalyticsBool(this bool boolValue) => boolValue ? "True" : "False";
}
