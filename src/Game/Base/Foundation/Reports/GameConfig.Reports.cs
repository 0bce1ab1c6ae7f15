using Oravine.Game.Base.Foundation.Reports;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public ErrorReporterDataModel? ErrorReporterDataModel { get; set; }
}
