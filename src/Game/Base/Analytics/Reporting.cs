namespace Oravine.Game.Base.Analytics;

/// <summary>Keeps a report that fails away from whoever caused it.</summary>
public static class Reporting
{
    public static void Try(Action report, Action<Exception> onFailure)
    {
        try
        {
            report();
        }
        catch (Exception e)
        {
            onFailure(e);
        }
    }
}
