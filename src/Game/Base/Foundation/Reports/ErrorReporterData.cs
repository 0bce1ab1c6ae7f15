using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Foundation.Reports;

public sealed class ErrorReporterDataModel : DataModel
{
    public bool UseErrorReporter;
}

/// <summary>Whether the game reports its errors. The configuration decides.</summary>
public sealed class ErrorReporterData : ConfigurationData<ErrorReporterDataModel, ErrorReporterData>
{
    public static bool UseErrorReporter => Model.UseErrorReporter;
}
