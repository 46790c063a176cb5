namespace GamePlay.Battle;

public sealed class MapObj : SingletonMono<MapObj>;
