using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Base.Foundation.Reports;

internal sealed class ReportsConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys) =>
        keys.Document(72, "ErrorReporterDataModel", ErrorReporterData.GetInitialModel, ErrorReporterData.InitializeConfig);
}
