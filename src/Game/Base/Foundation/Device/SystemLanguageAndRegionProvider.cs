using System.Globalization;

namespace Oravine.Game.Base.Foundation;

/// <summary>The machine's language and region. The program itself formats without regard to either.</summary>
public static class SystemLanguageAndRegionProvider
{
    private const string DefaultRegion = "US";

    public static CultureInfo CultureInfo => CultureInfo.GetCultureInfo(Platform.Language);

    public static RegionInfo RegionInfo
    {
        get
        {
            try
            {
                return new RegionInfo(Platform.Language);
            }
            catch (ArgumentException)
            {
                return new RegionInfo(DefaultRegion);
            }
        }
    }
}
