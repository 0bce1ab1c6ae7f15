/*
 * Lets scripts steer the layout of elements: what one asks for, whether it fits its content, and
 * how its children are arranged. The wrappers hold no values themselves; they write to the
 * element, to a Fitter or to an Arrangement, which act on them at their next LateUpdate. Find
 * gives null if the object has no such part, and Add passes the owner through
 * HostParts.RequireElement, since the components cast their owner to Element.
 */
namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

/// <summary>What an element asks of the layout around it.</summary>
public sealed class HostLayoutElement(Element target) : HostComponent(target, target), IHostComponent<HostLayoutElement>
{
    /// <summary>
    /// The wishes are properties of the element itself, not of a component, so any element is found
    /// here, even if Add was never called.
    /// </summary>
    static HostLayoutElement? IHostComponent<HostLayoutElement>.Find(SceneObject owner) => owner is Element element ? new(element) : null;

    static HostLayoutElement IHostComponent<HostLayoutElement>.Add(SceneObject owner) => new(HostParts.RequireElement(owner));

    /// <summary>
    /// Replaces the whole vector with one changed number, so the other axis keeps its value. The
    /// setters below do the same.
    /// </summary>
    public float preferredWidth { get => target.PreferredSize.X; set => target.PreferredSize = target.PreferredSize with { X = value }; }

    public float preferredHeight { get => target.PreferredSize.Y; set => target.PreferredSize = target.PreferredSize with { Y = value }; }

    public float minWidth { get => target.MinSize.X; set => target.MinSize = target.MinSize with { X = value }; }

    public float minHeight { get => target.MinSize.Y; set => target.MinSize = target.MinSize with { Y = value }; }

    public float flexibleWidth { get => target.Flexible.X; set => target.Flexible = target.Flexible with { X = value }; }

    public float flexibleHeight { get => target.Flexible.Y; set => target.Flexible = target.Flexible with { Y = value }; }

    public bool ignoreLayout { get => target.IgnoreLayout; set => target.IgnoreLayout = value; }
}

public enum HostFitMode { Unconstrained = 0, MinSize = 1, PreferredSize = 2 }

/// <summary>Lets an element take the size of its content.</summary>
public sealed class HostContentSizeFitter(HostContentSizeFitter.Fitter target) : HostComponent(target.Owner, target), IHostComponent<HostContentSizeFitter>
{
    static HostContentSizeFitter? IHostComponent<HostContentSizeFitter>.Find(SceneObject owner) => owner.Get<Fitter>() is { } fitter ? new(fitter) : null;

    static HostContentSizeFitter IHostComponent<HostContentSizeFitter>.Add(SceneObject owner)
    {
        // Must come first, as Fitter casts its owner to Element on every LateUpdate.
        HostParts.RequireElement(owner);
        return new(owner.Add<Fitter>());
    }

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public HostFitMode horizontalFit { get => target.Horizontal; set => target.Horizontal = value; }

    public HostFitMode verticalFit { get => target.Vertical; set => target.Vertical = value; }

    public sealed class Fitter : Component, ILateUpdate
    {
        public HostFitMode Horizontal { get; set; }

        public HostFitMode Vertical { get; set; }

        public void LateUpdate()
        {
            var element = (Element)Owner;
            // Both are read before anything changes, and the size is set once for the two axes
            // together.
            var (size, rect) = (element.Size, element.Rect);
            // Adds only the difference, because Size need not equal the width of the rect. With a
            // rect of 120 and a preferred width of 200 it grows by 80; once they match it adds 0,
            // as it does when unconstrained.
            size.X += Missing(element, Axis.Horizontal, Horizontal, rect.Width);
            size.Y += Missing(element, Axis.Vertical, Vertical, rect.Height);
            element.Size = size;
        }

        private static float Missing(Element element, Axis axis, HostFitMode mode, float present) => mode switch
        {
            HostFitMode.MinSize => element.Measure(axis).Min - present,
            HostFitMode.PreferredSize => element.Measure(axis).Preferred - present,
            _ => 0,
        };
    }
}

/// <summary>
/// GridArrangement.ColumnsFor reads this: flexible fits the columns to the room, while the other
/// two take constraintCount as the number of columns or of rows.
/// </summary>
public enum HostGridConstraint { Flexible = 0, FixedColumnCount = 1, FixedRowCount = 2 }

public sealed class HostGridLayout(GridArrangement target) : HostComponent(target.Owner, target), IHostComponent<HostGridLayout>
{
    static HostGridLayout? IHostComponent<HostGridLayout>.Find(SceneObject owner) => owner.Get<GridArrangement>() is { } layout ? new(layout) : null;

    /// <summary>
    /// AddTo gives back an arrangement that is there already, so adding twice yields two wrappers
    /// around the same one, with its settings kept.
    /// </summary>
    static HostGridLayout IHostComponent<HostGridLayout>.Add(SceneObject owner) => new(Arrangement.AddTo<GridArrangement>(owner));

    public HostVector2 cellSize { get => target.Cell; set => target.Cell = value; }

    public HostVector2 spacing { get => target.Spacing; set => target.Spacing = value; }

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public HostGridConstraint constraint { get => target.Constraint; set => target.Constraint = value; }

    /// <summary>
    /// Held at 1 or more, since ColumnsFor and the row count divide by it; 0 or a negative number
    /// from a script becomes 1.
    /// </summary>
    public int constraintCount { get => target.Count; set => target.Count = Math.Max(1, value); }

    public Alignment childAlignment { get => target.Align; set => target.Align = value; }
}

/// <summary>Children one after the other.</summary>
public abstract class HostLineLayout(LineArrangement target) : HostComponent(target.Owner, target)
{
    public float spacing { get => target.Spacing; set => target.Spacing = value; }

    /// <summary>
    /// When off, a child keeps the width of its rect; when on, it gets the preferred width that it
    /// measures, which preferredWidth can steer.
    /// </summary>
    public bool childControlWidth { get => target.ControlsWidth; set => target.ControlsWidth = value; }

    public bool childControlHeight { get => target.ControlsHeight; set => target.ControlsHeight = value; }

    /// <summary>
    /// In a row the children share the spare width, and those that keep their own just get wider
    /// slots. In a column the width lies across the line, so this does nothing unless
    /// childControlWidth is on too.
    /// </summary>
    public bool childForceExpandWidth { get => target.ExpandsWidth; set => target.ExpandsWidth = value; }

    /// <summary>
    /// The other way round: it shares out the height in a column, and in a row it needs
    /// childControlHeight to fill the height.
    /// </summary>
    public bool childForceExpandHeight { get => target.ExpandsHeight; set => target.ExpandsHeight = value; }

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public Alignment childAlignment { get => target.Align; set => target.Align = value; }
}

public sealed class HostHorizontalLayout(RowArrangement target) : HostLineLayout(target), IHostComponent<HostHorizontalLayout>
{
    static HostHorizontalLayout? IHostComponent<HostHorizontalLayout>.Find(SceneObject owner) => owner.Get<RowArrangement>() is { } layout ? new(layout) : null;

    /// <summary>
    /// Looks for a RowArrangement only, so a column on the same element is neither found nor
    /// replaced.
    /// </summary>
    static HostHorizontalLayout IHostComponent<HostHorizontalLayout>.Add(SceneObject owner) => new(Arrangement.AddTo<RowArrangement>(owner));
}

public sealed class HostVerticalLayout(ColumnArrangement target) : HostLineLayout(target), IHostComponent<HostVerticalLayout>
{
    static HostVerticalLayout? IHostComponent<HostVerticalLayout>.Find(SceneObject owner) => owner.Get<ColumnArrangement>() is { } layout ? new(layout) : null;

    static HostVerticalLayout IHostComponent<HostVerticalLayout>.Add(SceneObject owner) => new(Arrangement.AddTo<ColumnArrangement>(owner));
}
