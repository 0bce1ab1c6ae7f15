namespace Oravine.Game.Events.MiniGames.Stages;

/// <summary>The stages as a list that has only the rows in sight.</summary>
public sealed class MiniGameStageAreaAdapter : Component
{
    private readonly Dictionary<Element, MiniGameStageComponent> _rows = [];
    private readonly RecyclingList _list;
    private List<MiniGameStageViewData> _data = [];

    /// <param name="stageComponentPrefab">Makes a row; all are equally long.</param>
    public MiniGameStageAreaAdapter(Func<MiniGameStageComponent> stageComponentPrefab, float rowLength, Axis axis = Axis.Horizontal, float spacing = 16)
    {
        _list = new(() => CreateRow(stageComponentPrefab()), (row, index) => _rows[row].Initialize(_data[index]), axis, "Stages")
        {
            Inset = default, RowLength = rowLength, Spacing = spacing, Margin = spacing, Content = [this],
        };
    }

    public Element Element => _list;

    /// <summary>The seconds of a smooth scroll.</summary>
    public float ScrollSpeed { get; init; } = 0.2f;

    /// <summary>So many rows stay before the one to which the list scrolls.</summary>
    public int ScrollStageOffset { get; init; } = 2;

    /// <summary>Whether the player can move the list.</summary>
    public bool IsMovable
    {
        get => _list.Enabled;
        set => _list.Enabled = value;
    }

    [Inject]
    public void Inject(Container container) => _list.RowCreated += container.InjectTree;

    public void SetAdapterItems(MiniGameStagesViewData stagesData, int currentStageIndex)
    {
        _data = stagesData.Stages;
        _list.Show(_data.Count);
        _list.JumpTo(RowFor(currentStageIndex), offset: -_list.Margin);
    }

    public Task ScrollToStage(int stageIndex) => _list.ScrollTo(RowFor(stageIndex), ScrollSpeed, offset: -_list.Margin).Finished();

    /// <summary>Null for a stage that is out of sight.</summary>
    public MiniGameStageComponent? GetMiniGameStageComponent(int stageIndex) =>
        _list.RowAt(_data.FindIndex(stage => stage.Index == stageIndex)) is { } row ? _rows[row] : null;

    private int RowFor(int stageIndex) => Math.Max(0, Math.Min(stageIndex - ScrollStageOffset, _data.Count - 1));

    private Element CreateRow(MiniGameStageComponent row)
    {
        _rows[(Element)row.Owner] = row;
        return (Element)row.Owner;
    }
}
