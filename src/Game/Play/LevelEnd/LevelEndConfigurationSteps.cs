/*
 * Wires level-end features into the configuration load: the win streak document, the optional
 * admin-only section for the "are you sure" prompt, and the sticky calendric events, each tied to
 * the method that takes it in.
 */
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Configuration.Sticky;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.WinStreak;
using Oravine.Game.Play.WinStreak.Calendric;

namespace Oravine.Game.Play.LevelEnd;

internal sealed class LevelEndConfigurationSteps(IAreYouSureService areYouSure) : IConfigurationSteps
{
    public void AddKeys(KeySteps keys) =>
        keys.Document(28, "WinStreakConfigData", WinStreakConfigData.GetInitialModel, WinStreakConfigData.InitializeConfig);

    public void AddAdminOnly(SectionSteps sections) =>
        sections.Optional<AreYouSureConfigData>(10, "areYouSure", areYouSure.InitializeConfig);

    /// <summary>
    /// A missing config or GameConfig reaches Sanitize as null, and InitializeConfig is still
    /// called with what comes back.
    /// </summary>
    public void ApplySticky(StickyGameConfig? config) => CalendricWinStreakConfigData.InitializeConfig(
        UpdateResolvedStickyGameConfigDataCommand.Sanitize(config?.GameConfig?.CalendricWinStreakEvents));
}
