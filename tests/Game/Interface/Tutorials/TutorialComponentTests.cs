using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Steps;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Tests.Interface.Tutorials;

public sealed class TutorialComponentTests : TutorialChainTest
{
    public TutorialComponentTests() => Listening.On(SignalBus.Get<TutorialExceptionSignal>(), Heard.Add);

    private Button Button => (Button)Game.Find(Target)!;

    [Fact]
    public void The_first_living_target_with_an_id_counts()
    {
        var (injector, first) = (Game.Get<TutorialInjector>(), Button);
        Stage.Add(new Slot { Content = [new TutorialObject(Target)] });
        Assert.Same(first, injector.GetTutorialObjectById(Target)!.Owner);

        first.Destroy();
        Assert.Null(injector.GetTutorialObjectById(Target));
        Assert.Same(Put(new TutorialObject(Target)), injector.GetTutorialObjectById(Target));
    }

    [Fact]
    public void An_intercepted_button_does_its_work_only_when_it_is_told_to()
    {
        Put(new TutorialHighlightObjectComponent { TutorialObjectId = Target }).Highlight();
        var interceptor = Put(new TutorialButtonClickInterceptorComponent { TutorialObjectId = Target });
        var click = interceptor.AwaitClick();
        Game.Press(Target);
        Assert.Equal((true, 0), (click.IsCompleted, Presses));

        interceptor.DisableClick();
        interceptor.ExecuteTutorialButtonEvent();
        Assert.Equal(0, Presses);
        interceptor.ActivateClick();
        interceptor.ExecuteTutorialButtonEvent();
        Game.Press(Target);
        Assert.Equal(2, Presses);
    }

    [Fact]
    public void A_lifted_control_gets_its_own_sorting_back()
    {
        var canvas = new Canvas { Layer = SortingLayers.Popups, Order = 7 };
        Button.Add(canvas);
        var highlight = Put(new TutorialHighlightObjectComponent { TutorialObjectId = Target, Interactable = false });
        var figure = Put(new TutorialHighlightSpineComponent { TutorialObjectId = Target });
        highlight.Highlight();
        highlight.Highlight();
        Assert.Equal((new CanvasSettings("Tutorial", true, 7), false), (CanvasSettings.Of(canvas), canvas.CatchesTaps));
        highlight.Owner.DestroyNow();
        figure.Highlight();
        figure.Highlight();
        Assert.Equal("Tutorial", canvas.Layer);
        figure.RevertHighlight();

        Assert.Equal((new CanvasSettings(SortingLayers.Popups, false, 7), true), (CanvasSettings.Of(canvas), canvas.CatchesTaps));
    }

    [Fact]
    public void What_a_component_misses_is_reported_and_never_thrown()
    {
        var played = 0;
        var target = new TutorialObject("") { WithScenarioLogic = true, ScenarioBase = [Put(new Scenario { _ => { played++; } })], WithExtraAnchor = true };
        Put(target);
        Put(new TutorialScenarioExecutionComponent { TutorialObject = target, ExecuteOnAwake = true });
        Put(new TutorialScenarioExecutionComponent { TutorialObject = target, ScenarioIndex = 1 }).ExecuteScenario();
        Put(new TutorialPositionerComponent { TutorialObject = target });
        Put(new TutorialButtonEnableComponent { TutorialObjectId = "nowhere" }).Enable();

        Assert.Equal(1, played);
        Assert.Equal(
        [
            "Scenario index [1] is out of bounds on TutorialScenarioExecutionComponent:ExecuteScenario method!",
            "Extra Anchor transform is missing on TutorialObject with ID:  - TutorialPositionerComponent:OnCreate method!",
            "TutorialObject cannot resolved with ID: nowhere - TutorialButtonEnableComponent:OnCreate method!",
            "TutorialButton is null on TutorialObject with ID: nowhere - TutorialButtonEnableComponent:Enable method!",
        ], Heard);
    }

    [Fact]
    public void A_tile_interceptor_covers_its_spot_and_answers_only_while_it_is_on()
    {
        Templates.Register("Tests/Tutorials/Tile", () => new Slot("Spot") { Content = [new Canvas { Layer = SortingLayers.Tutorial }, new TileClickInterceptor()] });
        var interceptor = Game.Get<TileClickInterceptorFactory>().Create(
            "Tests/Tutorials/Tile", new(new(100, 0), new(80, 60), Display.Size, true, () => Heard.Add("down"), () => Heard.Add("up"), () => Heard.Add("done")));
        interceptor.Deploy();
        Game.Press("Spot");
        Game.Run(0.5);
        interceptor.ActivateClick();
        Game.Press("Spot");

        Assert.Equal(Rect.Around(new(100, 0), new(80, 60)), ((Element)interceptor.Owner).WorldRect);
        Assert.Equal(["down", "up", "done"], Heard);
    }

    [Fact]
    public void The_catalogue_keeps_its_empty_first_place_and_drops_remote_ids_that_are_gone()
    {
        var ids = new TutorialIdLookUp();
        ids.Initialize();
        foreach (var id in new[] { "a b", "ab", "c", " " })
            ids.SaveIdToFile(id);
        ids.MarkTutorialIdAsRemote("ab");

        Assert.Equal((false, true), (ids.TryOverrideId("c", "ab"), ids.TryOverrideId("d", "ab")));
        Assert.Equal(["", "d", "c"], ids.TutorialIds);
        Assert.Empty(ids.RemoteIds);
    }

    private static T Put<T>(T component) where T : Component
    {
        Stage.Add(new Slot { Content = [component] });
        return component;
    }
}
