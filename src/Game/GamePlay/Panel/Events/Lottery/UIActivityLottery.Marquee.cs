namespace GamePlay.Panel;

public partial class UIActivityLottery
{
    /// <summary>A ring of cells, and the light that runs round it.</summary>
    public sealed class MarqueeState
    {
        public MButton button = null!;

        /// <summary>In the order in which the light visits them.</summary>
        public readonly List<UICommonItem> items = [];

        /// <summary>Seconds that the light stays on the first cell.</summary>
        public float startInterval = 0.15f;

        /// <summary>Seconds that the light stays on a cell at full speed.</summary>
        public float minInterval = 0.02f;

        /// <summary>Seconds that the light stays on the last cell.</summary>
        public float maxInterval = 0.25f;

        /// <summary>Whole rounds before the last one.</summary>
        public int rounds = 8;

        /// <summary>Seconds until a light that has stopped counts.</summary>
        public float finalHold = 0.6f;
        public bool isPlaying;

        /// <summary>What the light waits for.</summary>
        public Timer? timer;

        /// <summary>The light sets out, for the cell on which it is to stop.</summary>
        public event Action<int>? onMarqueeStart;

        /// <summary>The light has stopped on its cell.</summary>
        public event Action<int>? onMarqueeEnd;

        public void SetItemSelect(int index, bool isSelected)
        {
            if (index >= 0 && index < items.Count) items[index].SetSelect(isSelected);
        }

        public void FireStart(int target) => onMarqueeStart?.Invoke(target);
        public void FireEnd(int target) => onMarqueeEnd?.Invoke(target);

        /// <summary>How long the light stays on a cell when it has done that part of its way.</summary>
        public float PauseAt(float part) =>
            part <= ACCEL_RATIO ? float.Lerp(startInterval, minInterval, part / ACCEL_RATIO)
            : part <= CRUISE_RATIO ? minInterval
            : float.Lerp(minInterval, maxInterval, (part - CRUISE_RATIO) / (1 - CRUISE_RATIO));
    }
}
