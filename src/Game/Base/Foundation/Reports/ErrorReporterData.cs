using Oravine.Engine.Storage;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Foundation.Reports;

public sealed class ErrorReporterDataModel : DataModel
{
    public bool UseErrorReporter;
}

/// <summary>Whether the game reports its errors. The configuration decides; the built-in document holds until it has spoken.</summary>
public sealed class ErrorReporterData : BaseData<ErrorReporterDataModel, ErrorReporterData>
{
    public static bool UseErrorReporter => Model.UseErrorReporter;

    public static string GetInitialModel() => InitialModels.Text(nameof(ErrorReporterDataModel));

    public static void InitializeConfig(string initialString)
    {
        Instance.model = Json.Read<ErrorReporterDataModel>(initialString)!;
        SaveData();
    }

    protected override void ConvertOldDataIfExist() => model = Json.Read<ErrorReporterDataModel>(GetInitialModel())!;
}
