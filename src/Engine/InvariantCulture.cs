using System.Globalization;

namespace Oravine.Engine;

/// <summary>Numbers and dates in files and messages must read the same on every machine.</summary>
public static class InvariantCulture
{
    /// <summary>Sets it for this thread and all that start later; texts for players name their culture themselves.</summary>
    public static void UseOnAllThreads()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
    }
}
