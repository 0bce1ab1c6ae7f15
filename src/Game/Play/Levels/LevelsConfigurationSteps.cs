using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels;

internal sealed class LevelsConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.BuiltIn("FullRandomLevels", () => InitialModels.Text("FullRandomLevels"));
        keys.BuiltIn("SecondFullRandomLevels", () => InitialModels.Text("SecondFullRandomLevels"));
    }
}
