/*
 * Loads the pass data, marks the bank's pop-up as opened and saves the model.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Notes that the main pop-up has told of the bank.</summary>
public sealed class SetPassBankDisplayConditionCommand(ISaveLoadData<QiroPassDataModel> data) : ICommand
{
    public void Execute()
    {
        var model = data.Load();
        // Needs completed steps and a flag still unset, so a repeated call saves nothing.
        if (model.qiroPassWeeklyUserHistory.qiroPassUserHistory is not
            { stepsCompleted: true, qiroPassBankUserHistory: { isPopUpOpenedWhenStartQiroBankProgress: false } bank })
            return;
        bank.isPopUpOpenedWhenStartQiroBankProgress = true;
        data.Save(model);
    }
}
