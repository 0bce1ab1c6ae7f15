namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>Shows the tree, and lets one stage grow out of another.</summary>
/// <param name="stagesHolder">Where the tree stands.</param>
public sealed class TreeOfLifeStageView(SceneObject stagesHolder) : Component
{
    private Container _container = null!;
    private TreeOfLifeStageAssetView? _currentStage;
    private int _currentStageIndex = -1;
    private bool _lastIsFull;

    [Inject]
    public void Construct(Container container) => _container = container;

    public void Render(int stage, TreeOfLifeStagesLibrary? library, bool isFull)
    {
        var isNew = stage != _currentStageIndex || _currentStage == null;
        if (isNew)
            Show(stage, library);
        if (_currentStage == null || !isNew && isFull == _lastIsFull)
            return;
        _lastIsFull = isFull;
        (isFull ? _currentStage.RunGeneratorFullStateScenario() : _currentStage.RunGeneratingStateScenario()).Forget(TreeOfLifeConst.ErrorTag);
    }

    /// <summary>Ends when the new stage stands there, or something else was shown meanwhile.</summary>
    public async Task PlayTransitionAsync(int fromStage, int toStage, TreeOfLifeStagesLibrary? library, CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return;
        if (fromStage != _currentStageIndex || _currentStage == null)
            Show(fromStage, library);
        if (_currentStage is not { } old)
            return;

        await old.RunOutScenario();
        if (token.IsCancellationRequested || _currentStage != old)
            return;
        Show(toStage, library);
        if (_currentStage is not { } grown)
            return;

        // A stage arrives in the look of a tree at work; one that is full already has yet to show it.
        _lastIsFull = false;
        grown.InstantiateEffect(library?.GetEffectByIndex(grown.ResourceGeneratorEffectIndex));
        await grown.RunInScenario();
    }

    public void StopAnimations() => _currentStage?.StopAnimations();

    public void DestroyCurrentStage()
    {
        var stage = _currentStage;
        (_currentStage, _currentStageIndex) = (null, -1);
        stage?.Destroy();
    }

    private void Show(int stage, TreeOfLifeStagesLibrary? library)
    {
        DestroyCurrentStage();
        _currentStageIndex = stage;
        if (library?.GetStage(stage)?.Create() is not { } tree)
            return;
        _currentStage = tree.Get<TreeOfLifeStageAssetView>() ?? throw new InvalidDataException($"The look of stage {stage} is no stage of a tree");
        _container.InjectTree(tree);
        stagesHolder.Add(tree);
    }
}
