/*
 * Builds a TreeSheet and hands its scenarios, texts and bars to a TreeOfLifeStateSimulator, so
 * that the looks can be played by hand. The stages come from a library whose templates call
 * MakeStage, and each button below the sheet starts one of the simulator's methods. The sheet's
 * own buttons get empty callbacks.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>The tree's sheet without a tree event, with a button for each thing that it can show.</summary>
internal static class TreePreview
{
    /// <summary>
    /// The highest stage with a drawing here. Stages count from 0, so the library gets 5 + 1 = 6
    /// templates, and a template's index is its stage.
    /// </summary>
    private const int LastStage = 5;

    [Template("TreeOfLife/Preview")]
    private static SceneObject Make()
    {
        var sheet = new TreeSheet("Apple tree", static () => { }, static () => { }, static () => { });
        var library = new TreeOfLifeStagesLibrary
        {
            StageTemplates = [.. Enumerable.Range(0, LastStage + 1).Select(stage => new SceneTemplate(() => MakeStage(stage)))],
            DefaultLevelUpgradeEffect = new(() => Templates.Create("TreeOfLife/Growth")),
        };
        var simulator = new TreeOfLifeStateSimulator(sheet.Place, library)
        {
            Level0OutScenario = sheet.LeaveSeed, Level0EventInactiveScenario = sheet.Seed, PopupShowScenario = sheet.Ready, CollectDisabledScenario = sheet.Empty,
            CollectEnabledScenario = sheet.Ready, CollectFullScenario = sheet.Full, MaxLevelUpgradeScenario = sheet.LastUpgrade, AccumulationScenario = sheet.Water,
            LevelUpgradeScenario = sheet.Upgrade, BarLevelText = sheet.NextStage, LevelCounterLocalizedText = sheet.Stage, AccumulationFloatBar = sheet.WaterFill,
            AccumulationTextBar = sheet.WaterCount, ProgressiveRewardIndicationTemplate = TreeTemplates.GrownNote, ProgressiveRewardIndicationContainer = sheet.Front,
            CurrentLevel = 2, TargetLevel = 3, CurrentEc = 40,
        };
        sheet.StageCaption.Active = false;
        sheet.Panel.Anchor = Side.Top;
        sheet.Panel.Offset = new(0, -920);
        // The sheet's scenarios are already on the panel, where the TreeSheet constructor put
        // them, and the simulator that plays them joins them there.
        sheet.Panel.Add(simulator);
        var buttons = new Grid(new(340, 140), new(20), "States") { Size = new(1080, 460), Anchor = Side.Bottom, Offset = new(0, 290) };
        // The cast gives the list its type, without which the method names couldn't become
        // Func<Task>. Each tap calls its method anew and doesn't wait for the task.
        foreach (var (name, play) in ((string, Func<Task>)[])
                 [
                     ("Seed", simulator.Simulate_Level0_Idle), ("Plant", simulator.Simulate_Level0_Out), ("Grow", simulator.Simulate_UpgradeLevel),
                     ("Empty", simulator.Simulate_MainButton_Empty), ("Ready", simulator.Simulate_MainButton_HasRewards), ("Full", simulator.Simulate_MainButton_Full),
                 ])
            buttons.Add(new SmallButton(name, () => play().Forget(TreeOfLifeConst.ErrorTag)) { Name = $"Show {name}" });
        return new Slot("Tree preview") { Inset = default, Content = [new Dim(), sheet.Panel, buttons] };
    }

    /// <summary>
    /// Stands in for a theme by giving the look only its "art": stage 3 asks for
    /// "world/tree-of-life-3". The effect number falls back to 0, and a stage without a drawing
    /// makes Read throw.
    /// </summary>
    private static SceneObject MakeStage(int stage)
    {
        var tree = TreeStageLook.Make();
        tree.Get<TreeStageLook>()!.Read(new JObject { ["art"] = $"world/tree-of-life-{stage}" });
        return tree;
    }
}
