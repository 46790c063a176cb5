namespace GamePlay.Battle;

public sealed class MapSearchDrop : Component;
